#pragma once

#include "gui/windows/Screen.h"

namespace Screens {

// Appears at the edge of any screen when something has gone wrong, and opens the console.
class DebugConsoleButton : public Gui::Screen {
public:
    explicit DebugConsoleButton(Engine::Context& context);

private:
    Button _button{*this, "OpenConsole"};
    Common::Subscriptions _subscriptions;
};

} // namespace Screens
