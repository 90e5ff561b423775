/*
 * Turns pointer events into presses, moves and releases of the gesture tracker, and sees that each
 * press ends once, by release or cancel.
 */
#include "engine/controls/gestures/GestureArea.h"

namespace Engine {

void GestureArea::Disabled() {
    Gestures.Clear();
    _isUnderPointer = false;
}

bool GestureArea::PointerDown(PointerEvent& event) {
    if (IsInteractable()) Gestures.Press(event.Pointer, event.Position);
    // The press is taken even while the area can't be used, so it goes no further.
    return true;
}

void GestureArea::PointerUp(PointerEvent& event) {
    if (event.DragTarget == this) return; // `EndDrag` follows.
    if (event.IsDragging)
        Gestures.Cancel(event.Pointer); // Another control has taken the drag.
    else
        End(event);
}

bool GestureArea::BeginDrag(PointerEvent& event) {
    if (!IsInteractable()) return false;
    // The tracker hasn't seen this press yet, so it is told now, at the place where it began.
    if (event.Pressed != this) Gestures.Press(event.Pointer, event.PressedAt); // A child has taken the press.
    return true;
}

bool GestureArea::Scroll(PointerEvent& event) {
    if (IsInteractable()) Gestures.Scroll(event.Notches);
    return true;
}

void GestureArea::End(const PointerEvent& event) {
    if (event.IsCancelled)
        Gestures.Cancel(event.Pointer);
    else
        Gestures.Release(event.Pointer, event.Position);
}

} // namespace Engine
