#pragma once

#include "services/InputActions.h"

#include <string>

namespace Engine {
class Context;
}
namespace Gui {
class LastDevice;
}
namespace Services {
class GameSettings;
}

namespace Screens {

// Names the keys or the gamepad's buttons that fly the ship, whichever the player has used last.
class KeyHints {
public:
    explicit KeyHints(Engine::Context& scene);

    bool IsGamepad() const;
    bool CanUseMouse() const; // The player has it at hand, and has not switched it off.

    std::string Left() const { return NameOf(0); }
    std::string Right() const { return NameOf(1); }
    std::string Thrust() const { return NameOf(2); }
    std::string Fire(std::size_t button) const { return NameOf(3 + button); }
    std::string Menu() const { return IsGamepad() ? "Start" : "Esc"; }

    bool IsBound(std::string_view path) const; // Whether it is one of the keys that the player can choose.

private:
    std::string NameOf(std::size_t binding) const;

    const Gui::LastDevice& _device;
    const Services::GameSettings& _settings;
    const Services::Localization& _texts;
    Services::InputActions _actions;
};

} // namespace Screens
