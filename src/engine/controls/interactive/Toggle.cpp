#include "engine/controls/interactive/Toggle.h"

#include "common/Trace.h"
#include "engine/controls/display/Glass.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Layout.h"

#include <algorithm>

namespace Engine {
namespace {

constexpr float BoxSize = 28;

void Collect(const Control& from, std::vector<Toggle*>& toggles) {
    for (auto* child : from.Children()) {
        if (auto* toggle = dynamic_cast<Toggle*>(child)) toggles.push_back(toggle);
        if (!dynamic_cast<ToggleGroup*>(child)) Collect(*child, toggles);
    }
}

} // namespace

void Toggle::Set(bool on) {
    Change(on, false);
}

void Toggle::SetSilently(bool on) {
    Change(on, true);
}

void Toggle::SetMark(bool mark) {
    if (!Changes(_mark, mark)) return;
    SetPadding({.Left = mark ? BoxSize + 16 : 24, .Right = 24});
    Caption().SetAlignment(mark ? Horizontal::Left : Horizontal::Center);
    Light();
}

bool Toggle::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "on")
        SetSilently(ToBool(value));
    else if (attribute == "mark")
        SetMark(ToBool(value));
    else
        return Pressable::Apply(attribute, value, vocabulary);
    return true;
}

ToggleGroup* Toggle::Group() const {
    for (auto* control = Parent(); control; control = control->Parent())
        if (auto* group = dynamic_cast<ToggleGroup*>(control)) return group;
    return nullptr;
}

void Toggle::Change(bool on, bool silently) {
    if (_on == on) return;
    auto* group = Group();
    if (group && !on && !group->MayBeNone()) return;

    _on = on;
    Light();
    if (on && !silently && IsShown()) PlayClick(); // going off is silent
    if (group && on) group->SwitchOffOthers(*this, silently);
    if (OnChanged && !silently && _on == on) OnChanged(on);
    if (group) group->Report(silently);
}

void Toggle::Paint(std::vector<Shape>& picture) {
    if (!_mark) return Pressable::Paint(picture);
    auto area = Area();
    auto& box = picture.emplace_back();
    Common::Rect frame = {area.X, area.Center().Y - BoxSize / 2, BoxSize, BoxSize};
    AddFilled(box, Cut(frame, 6), Even(Color().WithAlpha(0.12f)));
    AddOutline(box, frame, 6, 2, Even(Color().WithAlpha(0.9f)));
    if (!_on) return;
    constexpr float gap = 7;
    AddFilled(box, Cut({frame.X + gap, frame.Y + gap, BoxSize - 2 * gap, BoxSize - 2 * gap}, 3),
              Even(Color().WithAlpha(1)));
}

std::vector<Toggle*> ToggleGroup::Toggles() const {
    std::vector<Toggle*> toggles;
    Collect(*this, toggles);
    return toggles;
}

int ToggleGroup::Value() const {
    auto toggles = Toggles();
    auto on = std::ranges::find_if(toggles, &Toggle::IsOn);
    return on != toggles.end() ? int(on - toggles.begin()) : -1;
}

void ToggleGroup::Set(int index) {
    Change(index, false);
}

void ToggleGroup::SetSilently(int index) {
    Change(index, true);
}

void ToggleGroup::Change(int index, bool silently) {
    auto toggles = Toggles();
    if (index >= int(toggles.size())) {
        Common::Trace::LogError("RadioGroup: invalid value " + std::to_string(index));
        return;
    }
    if (index >= 0) return toggles[std::size_t(index)]->Change(true, silently);
    int value = Value();
    if (value < 0) return;
    _switchingOff = true;
    toggles[std::size_t(value)]->Change(false, silently);
    _switchingOff = false;
}

void ToggleGroup::SwitchOffOthers(const Toggle& chosen, bool silently) {
    for (auto* toggle : Toggles()) {
        if (toggle == &chosen || !toggle->_on) continue;
        toggle->_on = false;
        toggle->Light();
        if (toggle->OnChanged && !silently) toggle->OnChanged(false);
    }
}

void ToggleGroup::Report(bool silently) {
    int value = Value();
    if (std::exchange(_reported, value) == value) return;
    if (OnChanged && !silently) OnChanged(value);
}

bool ToggleGroup::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute != "allow-none") return Control::Apply(attribute, value, vocabulary);
    SetAllowNone(ToBool(value));
    return true;
}

} // namespace Engine
