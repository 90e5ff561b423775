#pragma once

#include "combat/ai/Controller.h"

#include <vector>

namespace Combat {

class Mouse;
struct Keyboard;
struct PlayerInputSignal;

// The player at the keyboard, the gamepad and the mouse. It writes a control only while its input is held, and once
// more on release, so that it doesn't fight the buttons on the screen or an autopilot.
class KeyboardController : public Controller {
public:
    KeyboardController(Ship& ship, const Keyboard& keyboard, Mouse& mouse, PlayerInputSignal& playerInput);

    ControllerStatus Status() const override; // `Idle` without input
    void Update(float deltaTime, const AiOptions& options) override;

private:
    void ReadThrust();
    void ReadJoystick();
    void ReadTurnKey(bool isHeld, bool& wasHeld, float side);
    void ReadMouseCourse();
    void ReadFireButtons(bool ceaseFire);
    bool HasInput() const;

    const Keyboard& _keyboard;
    Mouse& _mouse;
    PlayerInputSignal& _playerInput;
    const std::vector<std::vector<int>> _keyBindings; // the systems of each fire button

    // What was held at the last update.
    bool _joystick = false;
    bool _throttle = false;
    bool _left = false;
    bool _right = false;
    bool _fire = false;
};

} // namespace Combat
