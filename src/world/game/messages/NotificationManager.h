#pragma once

#include "common/Signal.h"
#include "engine/Context.h"

#include <string>

namespace Gui {
class GuiManager;
}
namespace Services {
class Localization;
}

namespace Game {

// Puts messages on the screen: those that the game sends, and the outcome of saving and loading named copies.
class NotificationManager : public Engine::Service {
public:
    explicit NotificationManager(Engine::Context& context);

private:
    void ShowMessage(const std::string& message);
    void ShowDebugMessage(const std::string& message);

    Gui::GuiManager& _windows;
    const Services::Localization& _localization;
    Common::Subscriptions _subscriptions;
};

} // namespace Game
