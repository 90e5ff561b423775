#include "gui/keys/FrontButtons.h"

#include "common/math/Geometry.h"
#include "engine/controls/ControlTree.h"
#include "engine/controls/gestures/ZoomView.h"
#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/Slider.h"
#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/keys/KeyUser.h"
#include "gui/windows/Screen.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <ranges>
#include <tuple>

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

} // namespace

FrontButtons::FrontButtons(Engine::ControlTree& controls) : _controls(controls), _window(controls.Focus()) {
    if (auto* focus = controls.Focus())
        AddButtons(*focus);
    else
        AddWindows(controls);
}

bool FrontButtons::AddWindows(Engine::Control& control) {
    if (!control.IsShown() || !control.TakesPointers()) return false;
    auto* screen = dynamic_cast<Screen*>(&control);
    if (!screen) {
        const auto& children = control.Children();
        return std::any_of(children.rbegin(), children.rend(), [this](auto* child) { return AddWindows(*child); });
    }
    if (!screen->IsVisible() || !screen->IsEnabled() || screen->Class() == WindowClass::Balloon) return false;

    const bool isPanel = screen->Class() == WindowClass::HudElement || screen->Class() == WindowClass::Singleton;
    const bool covers = !isPanel || dynamic_cast<KeyUser*>(screen) || screen->EscapeAction() == EscapeKeyAction::Close;
    _window = screen; // Of several panels it is the rearmost, which stays as long as its scene.
    AddButtons(*screen);
    return covers;
}

void FrontButtons::AddButtons(Engine::Control& control) {
    if (!control.IsShown() || !control.TakesPointers()) return;
    const bool takesKeys = dynamic_cast<Engine::Pressable*>(&control) || dynamic_cast<Engine::Slider*>(&control);
    if (takesKeys && control.IsInteractable()) _buttons.push_back(&control);
    for (auto* child : control.Children()) AddButtons(*child);
}

bool FrontButtons::WindowUses(std::string_view key) const {
    const auto* user = dynamic_cast<const KeyUser*>(_window);
    return user && user->UsesKey(key);
}

bool FrontButtons::Contains(const Control* button) const {
    return std::ranges::find(_buttons, button) != _buttons.end();
}

// The search runs backwards, because a window's main button stands at its foot, after the chosen row of a list. The
// first button of a large window only leaves it.
Control* FrontButtons::Default() const {
    const auto suggested =
        std::find_if(_buttons.rbegin(), _buttons.rend(), [](const auto* button) { return IsSuggested(*button); });
    if (suggested != _buttons.rend()) return *suggested;
    // The goods that a dialog shows stand before its answers, and only tell their names.
    const auto* screen = dynamic_cast<const Screen*>(_window);
    if (screen && screen->Class() == WindowClass::ModalDialog)
        if (const auto answer = std::ranges::find_if(_buttons, &IsButton); answer != _buttons.end()) return *answer;
    for (const auto isUseful : {&IsInList, &IsToggle})
        if (const auto found = std::ranges::find_if(_buttons, isUseful); found != _buttons.end()) return *found;
    return _buttons.empty() ? nullptr : _buttons.front();
}

// Whether it is neither scrolled away nor covered by a panel.
bool FrontButtons::IsInSight(const Control& button) const {
    const Engine::Control* hit = _controls.ControlAt(button.ScreenArea().Center());
    while (hit && hit != &button) hit = hit->Parent();
    return hit != nullptr;
}

Control* FrontButtons::Nearest(Vector2 point) const {
    constexpr float IconWidth = 64; // A lone icon closes a panel or explains it, so what has words comes first.
    const auto distance = [&](const Control* button) {
        return std::tuple(!IsInSight(*button), button->Width() <= IconWidth,
                          Common::SqrDistance(button->ScreenArea().Center(), point));
    };
    return _buttons.empty() ? nullptr : *std::ranges::min_element(_buttons, {}, distance);
}

Control* FrontButtons::NearestSuggested(Vector2 point) const {
    auto suggested = _buttons | std::views::filter([](const Control* button) { return IsSuggested(*button); });
    const auto nearest = std::ranges::min_element(suggested, {}, [point](const Control* button) {
        return Common::SqrDistance(button->ScreenArea().Center(), point);
    });
    return nearest == suggested.end() ? nullptr : *nearest;
}

Control* FrontButtons::Neighbor(Control& from, Vector2 direction) const {
    const auto start = from.ScreenArea();
    auto* nearest = &from;
    float shortest = std::numeric_limits<float>::infinity();
    for (auto* button : _buttons) {
        const float distance = Distance(start, button->ScreenArea(), direction);
        if (distance >= shortest) continue;
        nearest = button;
        shortest = distance;
    }
    return nearest;
}

bool FrontButtons::IsInList(const Control* button) {
    while (button && !dynamic_cast<const Engine::ScrollView*>(button) && !dynamic_cast<const Engine::ZoomView*>(button))
        button = button->Parent();
    return button != nullptr;
}

bool FrontButtons::IsSuggested(const Control& button) {
    const auto* pressable = dynamic_cast<const Engine::Button*>(&button);
    return pressable && pressable->IsChosen();
}

} // namespace Gui
