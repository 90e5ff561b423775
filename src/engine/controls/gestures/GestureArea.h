#pragma once

#include "engine/controls/Control.h"
#include "engine/input/GestureTracker.h"

namespace Engine {

// An invisible control that feeds a gesture tracker. It lies behind the panels of a map or an editor, so a press on a
// panel never reaches the tracker. A drag that begins on a button inside the area pans it.
class GestureArea : public Control {
public:
    using Control::Control;

    GestureTracker Gestures;

    bool IsUnderPointer() const { return _isUnderPointer; }

protected:
    void Tick(float elapsedTime) override { Gestures.Tick(elapsedTime); }
    void Disabled() override;

    bool Hits(Common::Vector2 point) const override { return Area().Contains(point); }
    bool PointerDown(PointerEvent& event) override;
    void PointerMove(PointerEvent& event) override { Gestures.Move(event.Pointer, event.Position); }
    void PointerUp(PointerEvent& event) override;
    bool BeginDrag(PointerEvent& event) override;
    void Drag(PointerEvent& event) override { Gestures.Move(event.Pointer, event.Position); }
    void EndDrag(PointerEvent& event) override { End(event); }
    bool Scroll(PointerEvent& event) override;
    bool Hovers() const override { return true; }
    void PointerEnter() override { _isUnderPointer = true; }
    void PointerExit() override { _isUnderPointer = false; }

private:
    void End(const PointerEvent& event);

    bool _isUnderPointer = false;
};

} // namespace Engine
