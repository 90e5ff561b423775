#include "screens/menu/AnnouncementWindow.h"

#include "engine/platform/KeyValueStore.h"
#include "engine/platform/Platform.h"
#include "services/GameSettings.h"

namespace Screens {

AnnouncementWindow::AnnouncementWindow(Engine::Context& context)
    : Screen(context),
      _settings(context),
      _store(context) {
    _openStore.OnClick = [this] {
        Engine::OpenUrl(_settings.StorePage);
        Close(Gui::WindowExitCode::Ok);
    };
}

void AnnouncementWindow::Opened(const Gui::WindowArgs&) {
    _dontAsk.Set(false);
    _openStore.SetActive(!_settings.StorePage.Get().empty());
}

void AnnouncementWindow::Closed() {
    if (!_dontAsk.IsOn()) return;
    _settings.DontAskAgainId = 1;
    _store.Flush();
}

} // namespace Screens
