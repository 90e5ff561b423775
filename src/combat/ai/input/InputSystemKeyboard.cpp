#include "combat/ai/input/InputSystemKeyboard.h"

#include "engine/input/Input.h"
#include "services/GameSettings.h"

namespace Combat {

InputSystemKeyboard::InputSystemKeyboard(Engine::Context& scene)
    : _settings(scene),
      _actions(scene.Get<Engine::Input>()),
      _keyBindingsChanged(scene.Get<Services::KeyBindingsChangedSignal>().Subscribe(
          [this](const std::string& config) { OnKeyBindingsChanged(config); })) {}

void InputSystemKeyboard::Initialize() {
    OnKeyBindingsChanged(_settings.KeyBindings.Get());
    _actions.EnableCombat(true);
}

void InputSystemKeyboard::Tick(float) {
    using enum Services::InputAction;
    Throttle = _actions.Value(Vertical) > 0;
    Left = _actions.Value(Horizontal) < 0;
    Right = _actions.Value(Horizontal) > 0;
    Joystick = _actions.Vector(Move);
    for (int i = 0; auto action : {Fire1, Fire2, Fire3, Fire4, Fire5, Fire6}) Actions[i++] = _actions.IsDown(action);
}

void InputSystemKeyboard::OnKeyBindingsChanged(std::string_view config) {
    if (const auto bindings = Services::KeyBindings::TryFromJson(config)) _actions.Apply(*bindings);
}

} // namespace Combat
