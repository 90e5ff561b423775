#pragma once

#include "common/Signal.h"
#include "engine/Context.h"

#include <string>

namespace Gui {
class GuiManager;
}
namespace Services {
class Localization;
class Notices;
} // namespace Services

namespace Game {

enum class StateType;

// Puts messages on the screen: notices, what the game sends, and the outcome of saving and loading named copies.
class NotificationManager : public Engine::Service {
public:
    explicit NotificationManager(Engine::Context& context);
    void Tick(float elapsedTime) override;

private:
    void ShowMessage(const std::string& message);
    void ShowDebugMessage(const std::string& message);

    Gui::GuiManager& _windows;
    const Services::Localization& _localization;
    Services::Notices& _notices;
    bool _isPlayerFree = false; // He is neither loading nor fighting.
    Common::Subscriptions _subscriptions;
};

} // namespace Game
