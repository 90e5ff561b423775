#include "screens/dialogs/DebugConsoleButton.h"

#include "gui/windows/GuiManager.h"
#include "world/game/messages/DebugConsoleLogger.h"

namespace Screens {

DebugConsoleButton::DebugConsoleButton(Engine::Context& context) : Screen(context) {
    _button.OnClick = [this, &windows = context.Get<Gui::GuiManager>()] {
        windows.OpenWindow("DebugConsole");
        if (windows.FindWindow("DebugConsole")->IsVisible()) _button.SetActive(false);
    };
    _subscriptions +=
        context.Get<Game::DebugConsoleLogger>().MessageReceived.Subscribe([this] { _button.SetActive(true); });
}

} // namespace Screens
