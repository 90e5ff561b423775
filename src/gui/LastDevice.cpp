#include "gui/LastDevice.h"

#include "engine/input/Input.h"
#include "gui/Device.h"
#include "services/text/Localization.h"

namespace Gui {

LastDevice::LastDevice(Engine::Context& context)
    : _input(context),
      _kind(IsForDevice("Standalone WebGL") ? Kind::KeyboardAndMouse : Kind::Touch) {}

std::string LastDevice::TextFor(std::string_view key, const Services::Localization& texts) const {
    const auto* ending = _kind == Kind::Touch ? "_Touch" : _kind == Kind::Gamepad ? "_Gamepad" : "";
    const auto ownForm = std::string(key) + ending;
    return texts.GetString(texts.Has(ownForm) ? ownForm : key);
}

void LastDevice::Tick(float) {
    const auto before = _kind;
    for (const auto& path : _input.Pressed()) {
        if (path.starts_with("<Gamepad>"))
            _kind = Kind::Gamepad;
        else if (path != Engine::Input::Escape) // Phones have that key too.
            _kind = Kind::KeyboardAndMouse;
    }
    for (const auto& change : _input.PointerChanges())
        if (change.What == Engine::PointerChange::Down && change.Pointer.Id != Engine::Pointer::Mouse)
            _kind = Kind::Touch;
    if (_kind != before) Changed.Fire();
}

} // namespace Gui
