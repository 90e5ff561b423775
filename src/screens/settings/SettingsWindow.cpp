#include "screens/settings/SettingsWindow.h"

#include "engine/Context.h"
#include "world/states/CampaignSignals.h"

namespace Screens {

SettingsWindow::SettingsWindow(Engine::Context& context)
    : Screen(context),
      _lastPage(context),
      _general(*this, "GeneralPage", context),
      _combat(*this, "CombatPage", context),
      _keys(*this, "KeysPage", context),
      _account(*this, "AccountPage", context),
      _mods(*this, "ModsPage", context),
      _savedGames(*this, "SavedGamesPage", context),
      _progress(*this, "ProgressPage", context) {
    _combat.ConfigureControls.OnClick = [this, &configure = context.Get<Game::ConfigureControlsSignal>()] {
        configure.Fire();
        Close(Gui::WindowExitCode::Ok);
    };
    _tabs.OnChanged = [this](int index) {
        _lastPage.Index = index;
        _pages.Show(index);
    };
}

void SettingsWindow::Opened(const Gui::WindowArgs&) {
    _tabs.SetSilently(_lastPage.Index);
    _pages.Show(_lastPage.Index);
}

} // namespace Screens
