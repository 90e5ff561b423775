#include "screens/battle/hud/KeyHints.h"

#include "engine/Context.h"
#include "engine/input/Input.h"
#include "gui/Device.h"
#include "services/GameSettings.h"
#include "services/text/Localization.h"

namespace Screens {
namespace {

// What is printed on the gamepad's fixed buttons of `InputActions`, in the order of the fields of `KeyBindings`.
constexpr const char* PadButtons[Services::KeyBindings::Count] = {"←", "→", "↑", "A", "B", "X", "Y", "LT", "RT"};

} // namespace

KeyHints::KeyHints(Engine::Context& scene)
    : _input(scene),
      _settings(scene),
      _texts(scene),
      _actions(_input),
      _device(Gui::IsForDevice("Standalone WebGL") ? Device::Keyboard : Device::Touch) {
    _actions.Apply(Services::KeyBindings::FromJson(_settings.KeyBindings.Get()));
}

bool KeyHints::Update() {
    const auto before = _device;
    for (const auto& path : _input.Pressed()) {
        if (path.starts_with("<Gamepad>")) _device = Device::Gamepad;
        if (path.starts_with("<Keyboard>") && path != Engine::Input::Escape)
            _device = Device::Keyboard; // Phones have Escape too.
    }
    for (const auto& pointer : _input.Pointers())
        if (pointer.Id != Engine::Pointer::Mouse) _device = Device::Touch;
    return _device != before;
}

std::string KeyHints::NameOf(std::size_t binding) const {
    if (_device == Device::Touch) return "";
    if (_device == Device::Gamepad) return PadButtons[binding];
    return Services::KeyNameLocalizer(_texts).Localize(_actions.PathOf(binding));
}

bool KeyHints::IsBound(std::string_view path) const {
    for (std::size_t i = 0; i < Services::KeyBindings::Count; ++i)
        if (_actions.PathOf(i) == path) return true;
    return false;
}

std::string KeyHints::HowToFly() const {
    if (_device == Device::Touch) return "";
    if (_device == Device::Gamepad) return _texts.GetString("$HintGamepad");
    const auto keys = _texts.GetString("$HintKeys", Left(), Right(), Thrust());
    return _settings.UseMouse ? keys + '\n' + _texts.GetString("$HintMouse") : keys;
}

} // namespace Screens
