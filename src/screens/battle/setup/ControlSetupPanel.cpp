#include "screens/battle/setup/ControlSetupPanel.h"

#include <algorithm>
#include <cmath>

using Gui::ControlLayout;

namespace Screens {

ControlSetupPanel::ControlSetupPanel(Form& window, std::string_view name) : Form(window, name) {
    for (const auto* controlName :
         {"Joystick", "Thrust", "Left", "Right", "Action0", "Action1", "Action2", "Action3", "Action4", "Action5"}) {
        auto& control = _controls.emplace_back(*this, controlName);
        control.OnPressed = [this, &control](Common::Vector2) { Select(control); };
    }
    for (int i = 0; i < ControlLayout::PresetCount; ++i)
        _presets.emplace_back(*this, "Preset" + std::to_string(i)).OnClick = [this, i] {
            SetLayout(ControlLayout::Preset(i));
        };

    // These three are shown only while a control is selected.
    _size.OnChanged = [this](float share) { Resize(share); };
    _isEnabled.OnChanged = [this](bool isOn) { _selected->SetActive(isOn); };
    _doubleTaps.OnChanged = [this](bool isOn) { _selected->DoubleTaps = isOn; };
}

void ControlSetupPanel::SetActionIcons(std::span<const Engine::Sprite> icons) {
    for (std::size_t i = 0; i < icons.size(); ++i) {
        const auto button = std::ranges::find(_controls, "Action" + std::to_string(i), &Control::Name);
        if (button != _controls.end()) button->SetIcon(icons[i]);
    }
}

void ControlSetupPanel::SetLayout(const ControlLayout& layout) {
    for (auto& control : _controls) control.SetActive(false);
    for (const auto& place : layout.Controls) {
        const auto control = std::ranges::find(_controls, place.Name, &Control::Name);
        if (control == _controls.end()) {
            Gui::ReportUnknownControl(place.Name);
            continue;
        }
        control->Set(place);
        control->SetActive(true);
    }
    _slideToMove.SetSilently(layout.SlideToMove);
    _thrustWithJoystick.SetSilently(layout.ThrustWithJoystick);
    _stopWhenWeaponActive.SetSilently(layout.StopWhenWeaponActive);
    Refresh();
}

ControlLayout ControlSetupPanel::Layout() const {
    ControlLayout layout{{}, _slideToMove.IsOn(), _thrustWithJoystick.IsOn(), _stopWhenWeaponActive.IsOn()};
    for (const auto* child : _area.Children())
        if (const auto* control = dynamic_cast<const MovableControl*>(child); control && control->IsActive())
            layout.Controls.push_back(control->Setting());
    return layout;
}

void ControlSetupPanel::Select(MovableControl& control) {
    if (_selected) _selected->SetFocused(false);
    _selected = &control;
    control.MoveToFront();
    Refresh();
}

float ControlSetupPanel::LargestSize() const {
    return Height() * 3 / 5;
}

float ControlSetupPanel::SmallestSize() const {
    return LargestSize() * 0.15f;
}

void ControlSetupPanel::Resize(float share) {
    auto place = _selected->Setting();
    place.Size = std::lerp(SmallestSize(), LargestSize(), share);
    _selected->Set(place);
}

void ControlSetupPanel::Refresh() {
    _hint.SetActive(!_selected);
    _info.SetActive(_selected != nullptr);
    if (!_selected) return;

    _selected->SetFocused(true);
    _icon.Set(_selected->Icon());
    const float range = LargestSize() - SmallestSize();
    _size.SetSilently(range > 0 ? (_selected->Setting().Size - SmallestSize()) / range : 0);
    _isEnabled.SetActive(_selected->CanBeDisabled());
    _isEnabled.SetSilently(_selected->IsActive());
    _doubleTaps.SetActive(!_selected->CanBeDisabled());
    _doubleTaps.SetSilently(_selected->DoubleTaps);
}

} // namespace Screens
