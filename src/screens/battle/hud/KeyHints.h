#pragma once

#include "services/InputActions.h"

#include <string>

namespace Engine {
class Context;
}
namespace Services {
class GameSettings;
}

namespace Screens {

// Names the keys or the gamepad's buttons that fly the ship, whichever the player has used last. After a touch all
// names are empty.
class KeyHints {
public:
    explicit KeyHints(Engine::Context& scene);

    bool Update(); // It looks at this frame's input, and says whether the names have changed.
    bool IsTouch() const { return _device == Device::Touch; }

    std::string Left() const { return NameOf(0); }
    std::string Right() const { return NameOf(1); }
    std::string Thrust() const { return NameOf(2); }
    std::string Fire(std::size_t button) const { return NameOf(3 + button); }
    std::string HowToFly() const;

    bool IsBound(std::string_view path) const; // Whether it is one of the keys that the player can choose.

private:
    enum class Device { Keyboard, Gamepad, Touch };

    std::string NameOf(std::size_t binding) const;

    const Engine::Input& _input;
    const Services::GameSettings& _settings;
    const Services::Localization& _texts;
    Services::InputActions _actions;
    Device _device;
};

} // namespace Screens
