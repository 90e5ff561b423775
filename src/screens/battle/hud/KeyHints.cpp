#include "screens/battle/hud/KeyHints.h"

#include "engine/Context.h"
#include "engine/input/Input.h"
#include "gui/Device.h"
#include "services/GameSettings.h"
#include "services/text/Localization.h"

namespace Screens {

KeyHints::KeyHints(Engine::Context& scene)
    : _input(scene),
      _settings(scene),
      _texts(scene),
      _actions(_input),
      _isAtKeyboard(Gui::IsForDevice("Standalone WebGL")) {
    _actions.Apply(Services::KeyBindings::FromJson(_settings.KeyBindings.Get()));
}

bool KeyHints::Update() {
    const bool before = _isAtKeyboard;
    for (const auto& path : _input.Pressed())
        if (path.starts_with("<Keyboard>") && path != Engine::Input::Escape)
            _isAtKeyboard = true; // Phones have Escape.
    for (const auto& pointer : _input.Pointers())
        if (pointer.Id != Engine::Pointer::Mouse) _isAtKeyboard = false;
    return _isAtKeyboard != before;
}

std::string KeyHints::NameOf(std::size_t binding) const {
    return _isAtKeyboard ? Services::KeyNameLocalizer(_texts).Localize(_actions.PathOf(binding)) : "";
}

bool KeyHints::IsBound(std::string_view path) const {
    for (std::size_t i = 0; i < Services::KeyBindings::Count; ++i)
        if (_actions.PathOf(i) == path) return true;
    return false;
}

std::string KeyHints::HowToFly() const {
    if (!_isAtKeyboard) return "";
    const auto keys = _texts.GetString("$HintKeys", Left(), Right(), Thrust());
    return _settings.UseMouse ? keys + '\n' + _texts.GetString("$HintMouse") : keys;
}

} // namespace Screens
