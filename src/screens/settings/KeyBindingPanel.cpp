#include "screens/settings/KeyBindingPanel.h"

#include "engine/input/Input.h"
#include "gui/keys/KeyUser.h"
#include "gui/LastDevice.h"
#include "services/GameSettings.h"
#include "services/text/Localization.h"

namespace Screens {
namespace {

// A stick that is pushed at a slant reports two directions. The stronger one within these seconds counts.
constexpr float WaitForBetterMatch = 0.1f;

// In the order of the fields of `KeyBindings`.
constexpr const char* ActionNames[Services::KeyBindings::Count] = {"$KeyTurnLeft", "$KeyTurnRight", "$KeyForward",
                                                                   "$KeyAction1",  "$KeyAction2",   "$KeyAction3",
                                                                   "$KeyAction4",  "$KeyAction5",   "$KeyAction6"};

} // namespace

KeyBindingPanel::KeyBindingPanel(Form& window, std::string_view name, Engine::Context& context)
    : Form(window, name),
      _input(context),
      _settings(context),
      _localization(context),
      _device(context),
      _bindingsChanged(context),
      _mouseEnabled(context) {
    _toggles.OnChanged = [this](int index) { OnActionClicked(index); };
    _useMouse.OnChanged = [this](bool isOn) { SetUseMouse(isOn); };
}

void KeyBindingPanel::Enabled() {
    _actions.Apply(Services::KeyBindings::FromJson(_settings.KeyBindings.Get()));
    _useMouse.SetSilently(_settings.UseMouse);
    Refresh();
}

void KeyBindingPanel::Disabled() {
    EndRebinding();
    const auto bindings = _actions.Bindings().ToJson();
    if (bindings == _settings.KeyBindings.Get()) return;
    _settings.KeyBindings = bindings;
    _bindingsChanged.Fire(bindings);
}

// While a key is awaited, a click on any action only ends the wait.
void KeyBindingPanel::OnActionClicked(int index) {
    if (_rebinding || index < 0) return EndRebinding();
    _rebinding = Rebinding{.Binding = static_cast<std::size_t>(index)};
    Refresh();
}

void KeyBindingPanel::Tick(float elapsedTime) {
    if (!_rebinding) return;
    for (const auto key : {Engine::Input::Escape, Gui::PadBack, Gui::PadStart, Gui::PadSelect}) {
        if (!_input.WasPressed(key)) continue;
        _input.Use(key); // It ends the wait and leaves the window open.
        return EndRebinding();
    }

    LookForKey(*_rebinding);
    _rebinding->SinceStart += elapsedTime;
    if (_rebinding->Key.empty()) return;
    _rebinding->SinceMatch += elapsedTime;
    if (_rebinding->SinceMatch < WaitForBetterMatch) return;

    _actions.Rebind(_rebinding->Binding, _rebinding->Key);
    EndRebinding();
    Play("key_captured");
}

void KeyBindingPanel::LookForKey(Rebinding& rebinding) {
    while (const auto key = Services::CaptureKey(_input)) {
        const bool isEnter = key == "<Keyboard>/enter" || key == "<Keyboard>/numpadEnter";
        if (isEnter && rebinding.SinceStart < Engine::Input::DoublePressTime) continue; // It is half of a double press.
        const float strength = _input.Value(*key);
        if (strength <= rebinding.Strength) continue;
        rebinding.Key = *key;
        rebinding.Strength = strength;
    }
}

void KeyBindingPanel::EndRebinding() {
    _rebinding.reset();
    _toggles.SetSilently(-1);
    Refresh();
}

void KeyBindingPanel::SetUseMouse(bool useMouse) {
    if (useMouse == _settings.UseMouse) return;
    _settings.UseMouse = useMouse;
    _mouseEnabled.Fire(useMouse);
}

void KeyBindingPanel::Refresh() {
    const Services::KeyNameLocalizer names(_localization);
    for (std::size_t i = 0; i < _labels.size(); ++i)
        _labels[i].Set(_rebinding && _rebinding->Binding == i ? "…" : names.Localize(_actions.PathOf(i)));
    _hint.Set(_rebinding ? _device.TextFor("$PressNewKey", _localization) : Advice());
}

// One key may do two things, but the player has to know.
std::string KeyBindingPanel::Advice() const {
    for (std::size_t i = 0; i < _labels.size(); ++i)
        for (std::size_t other = i + 1; other < _labels.size(); ++other)
            if (_actions.PathOf(i) == _actions.PathOf(other))
                return _localization.GetString("$KeyDoesTwoThings", _labels[i].Get(),
                                               _localization.GetString(ActionNames[i]),
                                               _localization.GetString(ActionNames[other]));
    return _localization.GetString("$ChooseKeyToChange");
}

} // namespace Screens
