#include "combat/ai/input/InputSystemMouse.h"

#include "combat/units/Scene.h"
#include "engine/controls/ControlTree.h"
#include "engine/input/Input.h"
#include "services/GameSettings.h"

using Services::InputAction;
using Services::InputActions;

namespace Combat {

InputSystemMouse::InputSystemMouse(Engine::Context& scene)
    : _settings(scene),
      _time(scene),
      _input(scene),
      _scene(scene),
      _screen(*scene.Get<ScreenControls>().Tree),
      _actions(_input) {
    _subscriptions += scene.Get<Services::MouseEnabledSignal>().Subscribe(
        [this](bool isEnabled) { _actions.EnableMouse(isEnabled); });
}

void InputSystemMouse::Initialize() {
    _subscriptions +=
        _actions.Changed.Subscribe([this](InputAction action, InputActions::Phase phase) { OnAction(action, phase); });
    _actions.EnableMouse(_settings.UseMouse);
}

void InputSystemMouse::Tick(float) {
    _actions.Update();

    _timeFromLastAction += _time.UnscaledElapsed();
    if (_timeFromLastAction > DeactivationCooldown)
        _isActive = false;
    else if (IsActive())
        UpdateWorldPosition(); // The camera moves under a pointer that rests.

    // A drag that began on a control stays with it.
    _isOverControl = _screen.IsOver(_input.MousePosition()) || _screen.Holds(Engine::Pointer::Mouse);
}

void InputSystemMouse::OnAction(InputAction action, InputActions::Phase phase) {
    if (action == InputAction::MouseLook) {
        if (phase == InputActions::Phase::Performed) OnMouseMove(_actions.Vector(action));
        return;
    }
    _thrust = _actions.IsDown(InputAction::Thrust);
    _action1 = _actions.IsDown(InputAction::Action1);
    _action2 = _actions.IsDown(InputAction::Action2);
    _timeFromLastAction = 0;
}

void InputSystemMouse::OnMouseMove(Vector2 position) {
    if (!ShouldTrackMousePosition(position)) return;
    _screenPosition = position;
    _timeFromLastAction = 0;
    _isActive = true;
    UpdateWorldPosition();
}

bool InputSystemMouse::ShouldTrackMousePosition(Vector2 position) const {
    if (_thrust || _action1 || _action2) return true;
    return position.X > 0 && position.X < _screen.Width() && position.Y > 0 && position.Y < _screen.Height();
}

void InputSystemMouse::UpdateWorldPosition() {
    _worldPosition = _scene.Camera.ToWorld(_screenPosition, {_screen.Width(), _screen.Height()});
}

} // namespace Combat
