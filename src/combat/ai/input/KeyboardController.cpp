#include "combat/ai/input/KeyboardController.h"

#include "combat/ai/AiSignals.h"
#include "combat/ai/Helpers.h"
#include "combat/ai/input/Keyboard.h"
#include "combat/ai/input/Mouse.h"
#include "combat/ships/Ship.h"

namespace Combat {
namespace {

// A stick that is pushed less far only turns the ship.
constexpr float SqrDeflectionForThrust = 0.5f;

} // namespace

KeyboardController::KeyboardController(Ship& ship, const Keyboard& keyboard, Mouse& mouse,
                                       PlayerInputSignal& playerInput)
    : Controller(ship),
      _keyboard(keyboard),
      _mouse(mouse),
      _playerInput(playerInput),
      _keyBindings(ship.Systems().GetKeyBindings()) {}

ControllerStatus KeyboardController::Status() const {
    const auto status = Controller::Status();
    return status == ControllerStatus::Active && !HasInput() ? ControllerStatus::Idle : status;
}

void KeyboardController::Update(float, const AiOptions& options) {
    // A later input overrides an earlier one.
    ReadThrust();
    ReadJoystick();
    ReadTurnKey(_keyboard.Left, _left, 1);
    ReadTurnKey(_keyboard.Right, _right, -1);
    ReadMouseCourse();
    ReadFireButtons(options.CeaseFire);
    if (HasInput()) _playerInput.Fire();
}

void KeyboardController::ReadThrust() {
    const bool isHeld = _keyboard.Throttle || _mouse.ThrustButton();
    if (isHeld || _throttle) _ship.Controls().SetThrottle(isHeld ? 1 : 0);
    _throttle = isHeld;
}

void KeyboardController::ReadJoystick() {
    auto& controls = _ship.Controls();
    const float sqrDeflection = _keyboard.Joystick.SquaredLength();
    if (sqrDeflection > 0) {
        controls.SetThrottle(sqrDeflection > SqrDeflectionForThrust ? 1 : 0);
        controls.SetCourse(Angle(_keyboard.Joystick));
    } else if (_joystick) {
        controls.SetThrottle(0);
        controls.SetCourse(std::nullopt);
    }
    _joystick = sqrDeflection > 0;
}

void KeyboardController::ReadTurnKey(bool isHeld, bool& wasHeld, float side) {
    if (isHeld)
        _ship.Controls().SetCourse(Helpers::TurningCourse(_ship, side));
    else if (wasHeld)
        _ship.Controls().SetCourse(std::nullopt);
    wasHeld = isHeld;
}

void KeyboardController::ReadMouseCourse() {
    if (_left || _right || _joystick || !_mouse.IsActive())
        _mouse.Deactivate();
    else
        _ship.Controls().SetCourse(Angle(_mouse.Position() - _ship.Body().Position()));
}

void KeyboardController::ReadFireButtons(bool ceaseFire) {
    auto& controls = _ship.Controls();
    bool fire = false;
    for (int button = 0; button < std::ssize(_keyBindings); ++button) {
        const bool isHeld = _keyboard.Action(button) || _mouse.FireButton(button);
        if (ceaseFire) {
            controls.ClearSystems();
        } else if (isHeld || _fire) {
            for (const int system : _keyBindings[button]) controls.SetSystem(system, isHeld);
            fire |= isHeld;
        }
    }
    _fire = fire;
}

bool KeyboardController::HasInput() const {
    return _fire || _left || _right || _joystick || _throttle || _mouse.IsActive();
}

} // namespace Combat
