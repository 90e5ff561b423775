#include "engine/controls/gestures/DragAndDrop.h"

#include "engine/controls/ControlTree.h"

using Common::Vector2;

namespace Engine {
namespace {

// How far something must move along one axis to lie inside its room.
float Correction(float start, float length, float room) {
    if (length <= 0 || room <= 0) return 0;
    return start < 0 ? -start : start + length > room ? room - start - length : 0;
}

void CenterOn(Control& control, Vector2 position) {
    const auto& parent = *control.Parent();
    control.SetShift(control.Shift() + parent.ToLocal(position) - parent.ToLocal(control.ScreenArea().Center()));
}

} // namespace

bool DragAndDrop::PointerDown(PointerEvent& event) {
    if (_pointer || !IsInteractable() || (CanBegin && !CanBegin(event.Position))) return false;
    _pointer = event.Pointer;
    if (Ghost) {
        Ghost->SetPointers(false);
        Ghost->SetActive(true);
        Tree()->LayOut(); // A hidden control has no size yet.
        CenterOn(*Ghost, event.Position);
    }
    if (OnPressed) OnPressed(event.Position);
    return true;
}

// A tap that slips moves nothing, so a drag begins with the way from the press.
bool DragAndDrop::BeginDrag(PointerEvent& event) {
    if (_pointer != event.Pointer) return false;
    event.Delta = event.Position - event.PressedAt;
    return true;
}

void DragAndDrop::Drag(PointerEvent& event) {
    if (Ghost) {
        CenterOn(*Ghost, event.Position);
    } else {
        MoveBy(Parent()->ToLocal(event.Position) - Parent()->ToLocal(event.Position - event.Delta));
        Tree()->LayOut(); // The next move may come in the same frame.
    }
    if (OnMove) OnMove(event.Position);
}

void DragAndDrop::PointerUp(PointerEvent& event) {
    Release(event.IsCancelled ? std::nullopt : std::optional(event.Position));
}

void DragAndDrop::Release(std::optional<Vector2> position) {
    if (!std::exchange(_pointer, std::nullopt)) return;
    if (Ghost) Ghost->SetActive(false);
    if (OnReleased) OnReleased(position);
}

void DragAndDrop::SizeChanged() {
    if (!Ghost && Parent()) MoveBy({});
}

// Offsets count upward, and places downward from the parent's top.
void DragAndDrop::MoveBy(Vector2 offset) {
    offset.X += Correction(Start(Axis::Horizontal) + offset.X, Width(), Parent()->Width());
    offset.Y -= Correction(Start(Axis::Vertical) - offset.Y, Height(), Parent()->Height());
    auto anchor = GetAnchor();
    anchor.Offset += offset;
    SetAnchor(anchor);
}

} // namespace Engine
