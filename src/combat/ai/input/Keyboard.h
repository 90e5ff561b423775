#pragma once

#include "combat/Forward.h"

#include <array>

namespace Combat {

// What the player holds on the keyboard and the gamepad. Unless a reader fills it, nothing is ever held.
struct Keyboard {
    static constexpr int ActionCount = 6;

    bool Throttle = false;
    bool Left = false;
    bool Right = false;
    Vector2 Joystick;
    std::array<bool, ActionCount> Actions{};

    bool Action(int index) const { return index >= 0 && index < ActionCount && Actions[index]; }
};

} // namespace Combat
