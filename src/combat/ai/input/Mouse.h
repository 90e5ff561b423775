#pragma once

#include "combat/Forward.h"

namespace Combat {

// What the player does with the mouse. Over a control of the screen, the mouse does nothing to the ship. Unless a
// reader fills it, it is idle.
class Mouse {
public:
    bool IsActive() const { return _isActive && !_isOverControl; } // whether it steers
    void Deactivate() { _isActive = false; }                       // until the pointer moves again
    Vector2 Position() const { return _worldPosition; }
    bool ThrustButton() const { return _thrust && !_isOverControl; }
    bool FireButton(int index) const {
        return ((index == 0 && _action1) || (index == 1 && _action2)) && !_isOverControl;
    }

protected:
    Vector2 _worldPosition;
    bool _thrust = false;
    bool _action1 = false;
    bool _action2 = false;
    bool _isActive = false;
    bool _isOverControl = false;
};

} // namespace Combat
