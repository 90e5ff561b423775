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

// Names the keys that fly the ship, for as long as the player sits at a keyboard. After a touch all names are empty.
class KeyHints {
public:
    explicit KeyHints(Engine::Context& scene);

    bool Update(); // It looks at this frame's input, and says whether the names have changed.

    std::string Left() const { return NameOf(0); }
    std::string Right() const { return NameOf(1); }
    std::string Thrust() const { return NameOf(2); }
    std::string Fire(std::size_t button) const { return NameOf(3 + button); }
    std::string HowToFly() const;

    bool IsBound(std::string_view path) const; // Whether it is one of the keys that the player can choose.

private:
    std::string NameOf(std::size_t binding) const;

    const Engine::Input& _input;
    const Services::GameSettings& _settings;
    const Services::Localization& _texts;
    Services::InputActions _actions;
    bool _isAtKeyboard;
};

} // namespace Screens
