#include "screens/battle/hud/KeyHints.h"

#include "engine/Context.h"
#include "engine/input/Input.h"
#include "gui/LastDevice.h"
#include "services/GameSettings.h"
#include "services/text/Localization.h"

namespace Screens {
KeyHints::KeyHints(Engine::Context& scene)
    : _device(scene),
      _settings(scene),
      _texts(scene),
      _actions(scene.Get<Engine::Input>()) {
    _actions.Apply(Services::KeyBindings::FromJson(_settings.KeyBindings.Get()));
}

bool KeyHints::IsGamepad() const {
    return _device.Get() == Gui::LastDevice::Kind::Gamepad;
}

bool KeyHints::CanUseMouse() const {
    return _device.Get() == Gui::LastDevice::Kind::KeyboardAndMouse && _settings.UseMouse;
}

std::string KeyHints::NameOf(std::size_t binding) const {
    if (IsGamepad()) return Services::PadButtonOf(binding);
    return Services::KeyNameLocalizer(_texts).Localize(_actions.PathOf(binding));
}

bool KeyHints::IsBound(std::string_view path) const {
    for (std::size_t i = 0; i < Services::KeyBindings::Count; ++i)
        if (_actions.PathOf(i) == path) return true;
    return false;
}

} // namespace Screens
