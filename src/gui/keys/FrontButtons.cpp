#include "gui/keys/FrontButtons.h"

#include "common/math/Geometry.h"
#include "engine/controls/ControlTree.h"
#include "engine/controls/gestures/ZoomView.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/Slider.h"
#include "engine/controls/interactive/TextField.h"
#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/keys/KeyUser.h"
#include "gui/windows/Screen.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <map>
#include <utility>

using Common::Rect;
using Common::Vector2;
using Engine::Control;

namespace Gui {
namespace {

bool IsInside(const Rect& inner, const Rect& outer) {
    return inner.X >= outer.X && inner.Y >= outer.Y && inner.Right() <= outer.Right() && inner.Top() <= outer.Top();
}

// The length of the way from one button to another, which is infinite if that does not lie in the direction. From a row
// that holds buttons itself, the way to them begins in its middle, and is the shortest.
float Distance(const Rect& from, const Rect& to, Vector2 direction) {
    constexpr float DetourWeight = 4;       // A button in the same row or column wins over a nearer one beside it.
    constexpr float OffCenterWeight = 0.1f; // This decides among those that are equally near.
    const auto along = [&](Vector2 size) { return std::abs(direction.X != 0 ? size.X : size.Y); };
    const auto across = [&](Vector2 size) { return std::abs(direction.X != 0 ? size.Y : size.X); };

    const auto offset = to.Center() - from.Center();
    const auto reach = (from.Size() + to.Size()) / 2;
    const float ahead = Common::Dot(offset, direction);
    if (ahead < (IsInside(to, from) ? 1 : along(reach) - 1)) return std::numeric_limits<float>::infinity();
    const float detour = std::max(across(offset) - across(reach), 0.0f);
    return ahead - along(reach) + DetourWeight * detour + OffCenterWeight * across(offset);
}

bool IsButton(const Control* control) {
    return dynamic_cast<const Engine::Button*>(control) != nullptr;
}

bool IsToggle(const Control* control) {
    return dynamic_cast<const Engine::Toggle*>(control) != nullptr;
}

// A lone icon closes a panel or explains it, so what has words comes first.
bool HasWords(const Control* button) {
    constexpr float IconWidth = 64;
    return button->Width() > IconWidth;
}

bool IsWarning(const Control* control) {
    const auto* button = dynamic_cast<const Engine::Pressable*>(control);
    return button && button->IsWarning();
}

bool IsHarmless(const Control* button) {
    return HasWords(button) && !IsWarning(button);
}

// What scrolls or zooms the control, or null.
const Control* ListAround(const Control* control) {
    while (control && !dynamic_cast<const Engine::ScrollView*>(control) &&
           !dynamic_cast<const Engine::ZoomView*>(control))
        control = control->Parent();
    return control;
}

bool IsInList(const Control* button) {
    return ListAround(button) != nullptr;
}

bool IsChosenRow(const Control* button) {
    return IsInList(button) && FrontButtons::IsChosen(button);
}

} // namespace

FrontButtons::FrontButtons(Engine::ControlTree& controls) : _controls(controls) {
    if (auto* focus = controls.Focus()) {
        _windows.push_back(focus);
        AddButtons(*focus);
    } else {
        AddWindows(controls);
    }
    if (IsInFlight()) _buttons.clear();
}

bool FrontButtons::AddWindows(Control& control) {
    if (!control.IsShown() || !control.TakesPointers()) return false;
    auto* screen = dynamic_cast<Screen*>(&control);
    if (!screen) {
        const auto& children = control.Children();
        return std::any_of(children.rbegin(), children.rend(), [this](auto* child) { return AddWindows(*child); });
    }
    if (!screen->IsVisible() || !screen->IsEnabled() || screen->Class() == WindowClass::Balloon) return false;

    const auto count = _buttons.size();
    AddButtons(*screen);
    // A scene that is covered by another one may leave an empty window behind it.
    if (_buttons.size() > count || dynamic_cast<KeyUser*>(screen)) _windows.push_back(screen);
    const bool isPanel = screen->Class() == WindowClass::HudElement || screen->Class() == WindowClass::Singleton;
    return !isPanel || dynamic_cast<KeyUser*>(screen) || !screen->IsShownFromTheBeginning();
}

void FrontButtons::AddButtons(Control& control) {
    if (!control.IsShown() || !control.TakesPointers()) return;
    const bool takesKeys = dynamic_cast<Engine::Pressable*>(&control) || dynamic_cast<Engine::Slider*>(&control);
    if (takesKeys && control.IsInteractable()) _buttons.push_back(&control);
    for (auto* child : control.Children()) AddButtons(*child);
}

unsigned FrontButtons::Window() const {
    return _windows.empty() ? 0 : _windows.back()->Number();
}

unsigned FrontButtons::WindowOf(const Control& button) const {
    const auto holdsIt = [&](const Control* window) { return window->Contains(&button); };
    return (*std::ranges::find_if(_windows, holdsIt))->Number();
}

// A text keeps the keyboard. A gamepad writes nothing, so it can leave.
bool FrontButtons::WindowUses(std::string_view key) const {
    if (_windows.empty()) return false;
    if (dynamic_cast<const Engine::TextField*>(_windows.back())) return key.starts_with("<Keyboard>");
    const auto* user = dynamic_cast<const KeyUser*>(_windows.back());
    return user && user->UsesKey(key);
}

Control* FrontButtons::Find(unsigned number) const {
    const auto found = std::ranges::find(_buttons, number, &Control::Number);
    return found == _buttons.end() ? nullptr : *found;
}

// The search runs backwards, because a window's main button stands at its foot, after the chosen row of a list. The
// first button of a large window only leaves it. To one that warns, but isn't suggested, the player goes himself.
Control* FrontButtons::Default() const {
    const auto suggested = std::find_if(_buttons.rbegin(), _buttons.rend(), &IsSuggested);
    if (suggested != _buttons.rend()) return *suggested;
    // The goods that a dialog shows stand before its answers, and only tell their names.
    const auto* screen = _windows.empty() ? nullptr : dynamic_cast<const Screen*>(_windows.back());
    const bool isDialog = screen && screen->Class() == WindowClass::ModalDialog;
    for (const auto isUseful : {isDialog ? &IsButton : &IsInList, &IsToggle, &IsHarmless})
        if (const auto found = std::ranges::find_if(_buttons, isUseful); found != _buttons.end()) return *found;
    // Of lone icons, the last one belongs to the front-most panel.
    const auto icon = std::find_if_not(_buttons.rbegin(), _buttons.rend(), &IsWarning);
    return icon != _buttons.rend() ? *icon : _buttons.empty() ? nullptr : _buttons.front();
}

// Whether it is neither scrolled away nor covered by a panel.
bool FrontButtons::IsInSight(const Control& button) const {
    return button.Contains(_controls.ControlAt(button.ScreenArea().Center()));
}

Control* FrontButtons::Nearest(Vector2 point, Test isWanted) const {
    std::multimap<std::pair<bool, float>, Control*> wanted; // those with words first, and then by distance
    for (auto* button : _buttons)
        if (isWanted(button))
            wanted.insert({{!HasWords(button), Common::SqrDistance(button->ScreenArea().Center(), point)}, button});
    for (const auto& [order, button] : wanted)
        if (IsInSight(*button)) return button;
    return wanted.empty() ? nullptr : wanted.begin()->second;
}

// A button that sells the chosen row leaves the mark to the next one, which takes that row's place.
Rect FrontButtons::PlaceOf(const Control& button) const {
    const auto* row = Nearest(button.ScreenArea().Center(), &IsChosenRow);
    return (row ? row : &button)->ScreenArea();
}

// The row that the button acted on, or else what is nearest. But a button that has taken the place of another often
// undoes what that did, so a second press must not meet it.
Control* FrontButtons::InsteadOf(const Rect& gone) const {
    if (auto* row = Nearest(gone.Center(), &IsChosenRow)) return row;
    auto* nearest = Nearest(gone.Center(), [](const Control*) { return true; });
    const bool isInItsPlace = nearest && !IsInList(nearest) && gone.Contains(nearest->ScreenArea().Center());
    return isInItsPlace || IsWarning(nearest) ? Default() : nearest;
}

// What another list has scrolled away is not reached from here.
Control* FrontButtons::Neighbor(Control& from, Vector2 direction) const {
    const auto start = from.ScreenArea();
    auto* nearest = &from;
    float shortest = std::numeric_limits<float>::infinity();
    for (auto* button : _buttons) {
        const float distance = Distance(start, button->ScreenArea(), direction);
        if (distance >= shortest) continue;
        if (IsScrolledAway(*button) && !ListAround(button)->Contains(&from)) continue;
        nearest = button;
        shortest = distance;
    }
    return nearest;
}

bool FrontButtons::IsScrolledAway(const Control& button) {
    const auto* list = ListAround(&button);
    return list && !list->ScreenArea().Contains(button.ScreenArea().Center());
}

bool FrontButtons::IsChoice(const Control* button) {
    const auto* toggle = dynamic_cast<const Engine::Toggle*>(button);
    return toggle && (toggle->IsInGroup() || IsInList(toggle));
}

bool FrontButtons::IsChosen(const Control* button) {
    return IsChoice(button) && dynamic_cast<const Engine::Toggle*>(button)->IsChosen();
}

bool FrontButtons::IsSuggested(const Control* control) {
    const auto* button = dynamic_cast<const Engine::Button*>(control);
    return button && button->IsChosen() && !IsInList(button);
}

} // namespace Gui
