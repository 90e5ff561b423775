#include "engine/controls/ControlTree.h"

#include "engine/controls/scrolling/ScrollView.h"
#include "engine/input/Input.h"

#include <algorithm>
#include <cmath>

using Common::Vector2;

namespace Engine {
namespace {

constexpr float MouseSlip = 10;         // A mouse that moves less far only clicks.
constexpr float DoubleTapDistance = 50; // between its two halves

// Offers an event to the control and those above it until one takes it. One that hid itself thereby gets no more.
template <class Handler> Control* Offer(Control* first, Handler&& handler) {
    bool taken = false;
    for (auto* control = first; control; control = control->Parent()) {
        control->Guarded([&] { taken = handler(*control); });
        if (taken) return control->IsShown() ? control : nullptr;
    }
    return nullptr;
}

bool RunsOn(const Control& control) {
    constexpr float Slowest = 100; // units per second
    const auto* view = dynamic_cast<const ScrollView*>(&control);
    return view && std::ranges::any_of(BothAxes, [&](Axis axis) { return std::abs(view->Velocity(axis)) > Slowest; });
}

} // namespace

ControlTree::ControlTree(Input& input) : _input(input) {
    UpdateShown();
    Resize({1600, 900});
}

ControlTree::~ControlTree() = default;

void ControlTree::Resize(Vector2 size) {
    Place(Axis::Horizontal, 0, size.X);
    Place(Axis::Vertical, 0, size.Y);
}

void ControlTree::Tick(float elapsedTime) {
    // An open drop-down or a text that is being written ends before any window closes.
    if (_focus && _input.WasPressed(Input::Escape)) {
        _input.Use(Input::Escape);
        SetFocus(nullptr);
    }
    for (const auto& change : _input.PointerChanges()) Handle(change);
    _time += elapsedTime; // They came during this frame, and a long one must not part a double tap.
    for (std::size_t i = 0; i < Children().size(); ++i) Children()[i]->TickTree(elapsedTime);
    LayOut();
    for (std::size_t i = 0; i < Children().size(); ++i) Children()[i]->LateTickTree(elapsedTime);
    LayOut();
    FreeRemoved();
}

void ControlTree::Draw(Canvas& canvas, Control& part) {
    canvas.UseScreen();
    Resize(canvas.ScreenSize());
    part.LayOut();
    part.DrawTree(canvas, part.OnScreen(), 1, ScreenArea());
}

bool ControlTree::Holds(int pointer) const {
    auto touch = _touches.find(pointer);
    return touch != _touches.end() && touch->second.IsDown && touch->second.IsHeld;
}

void ControlTree::SetFocus(Control* control) {
    if (_focus == control) return;
    auto* before = std::exchange(_focus, control);
    if (before) before->Guarded([before] { before->FocusChanged(false); });
    if (control && _focus == control) control->Guarded([control] { control->FocusChanged(true); });
}

void ControlTree::Forget(const Control& control) {
    if (_focus == &control) SetFocus(nullptr);
    for (auto& [id, touch] : _touches)
        for (auto** held : {&touch.Event.Pressed, &touch.Event.DragTarget, &touch.Hit, &touch.Hovered})
            if (*held == &control) *held = nullptr;
}

void ControlTree::Handle(const PointerChange& change) {
    auto& touch = _touches[change.Pointer.Id];
    touch.Event.Pointer = change.Pointer.Id;
    touch.Event.Delta = change.Pointer.Position - touch.Event.Position;
    touch.Event.Position = change.Pointer.Position;
    switch (change.What) {
    case PointerChange::Down: Down(touch); break;
    case PointerChange::Move: Move(touch); break;
    case PointerChange::Up: Up(touch, !touch.IsStray || touch.Event.IsDragging); break;
    case PointerChange::Cancel: Up(touch, false); break;
    case PointerChange::Wheel:
        touch.Event.Notches = change.Notches;
        Offer(HitBy(touch.Event.Position, OnScreen()), [&](Control& control) { return control.Scroll(touch.Event); });
        break;
    }
}

void ControlTree::Down(Touch& touch) {
    if (touch.IsDown) Up(touch, false);
    auto& event = touch.Event;
    // The second half of a double tap is meant for what the first one hit, and not for what has come to light since.
    event.IsDouble = _time - touch.TappedAt < Input::DoublePressTime &&
                     (event.Position - event.PressedAt).Length() < DoubleTapDistance;
    touch.IsStray = event.IsDouble && ControlAt(event.PressedAt) != touch.Hit;
    auto* hit = HitBy(event.Position, OnScreen());
    Hover(touch, hit);
    touch.IsDown = true;
    touch.IsHeld = hit != nullptr;
    touch.Hit = hit;
    event.PressedAt = event.Position;
    event.Delta = {};
    event.IsDragging = false;
    event.DragTarget = nullptr;
    if (_focus && !_focus->Contains(hit)) SetFocus(nullptr);
    bool isCatch = false; // A finger that stops a list chooses nothing in it.
    for (auto* control = hit; control; control = control->Parent()) {
        isCatch |= event.Pointer != Pointer::Mouse && RunsOn(*control);
        control->Guarded([control] { control->Touched(); });
    }
    event.Pressed = isCatch ? nullptr : Offer(hit, [&](Control& control) { return control.PointerDown(event); });
}

void ControlTree::Move(Touch& touch) {
    auto& event = touch.Event;
    if (!touch.IsDown) return Hover(touch, HitBy(event.Position, OnScreen()));
    if (!event.IsDragging) {
        const float slip = event.Pointer == Pointer::Mouse ? MouseSlip : Pointer::FingerSlip;
        if ((event.Position - event.PressedAt).Length() < slip) {
            if (auto* pressed = event.Pressed) pressed->Guarded([&] { pressed->PointerMove(event); });
            return;
        }
        event.IsDragging = true;
        auto* taker = Offer(touch.Hit, [&](Control& control) { return control.BeginDrag(event); });
        if (!event.DragTarget) event.DragTarget = taker;
        // A drag that somebody else begins, such as a list that scrolls, takes the press back.
        if (event.DragTarget && event.Pressed && event.DragTarget != event.Pressed)
            if (auto* pressed = std::exchange(event.Pressed, nullptr))
                pressed->Guarded([&] { pressed->PointerUp(event); });
    }
    if (auto* target = event.DragTarget) target->Guarded([&] { target->Drag(event); });
}

void ControlTree::Up(Touch& touch, bool clicked) {
    if (!std::exchange(touch.IsDown, false)) return;
    auto& event = touch.Event;
    event.IsCancelled = !clicked;
    touch.TappedAt = clicked && !event.IsDragging ? _time : -1;
    if (auto* pressed = event.Pressed) {
        auto* hit = HitBy(event.Position, OnScreen());
        pressed->Guarded([&] { pressed->PointerUp(event); });
        const bool isTap = event.Pointer != Pointer::Mouse && !event.IsDragging; // It may slip off a small button.
        if (clicked && !touch.IsStray && event.Pressed && (isTap || pressed->Contains(hit)))
            pressed->Guarded([&] { pressed->PointerClick(event); });
    }
    if (auto* target = event.DragTarget) target->Guarded([&] { target->EndDrag(event); });
    event.Pressed = event.DragTarget = nullptr;
    event.IsDragging = event.IsCancelled = false;
    Hover(touch, event.Pointer == Pointer::Mouse ? HitBy(event.Position, OnScreen()) : nullptr);
}

void ControlTree::Hover(Touch& touch, Control* hit) {
    auto* control = hit;
    while (control && !control->Hovers()) control = control->Parent();
    if (touch.Hovered == control) return;
    if (auto* before = std::exchange(touch.Hovered, control)) before->Guarded([before] { before->PointerExit(); });
    if (control && touch.Hovered == control) control->Guarded([control] { control->PointerEnter(); });
}

} // namespace Engine
