#pragma once

#include "engine/controls/Control.h"

#include <functional>
#include <optional>

namespace Engine {

// A control that the player drags with one pointer.
//
// By default it moves itself, stays inside its parent and remains where it is left, as an on-screen button that is
// being arranged. The move is added to the offset of its anchor.
//
// With a `Ghost` it is a slot that something is lifted out of. The control stays, and the ghost is shown under the
// pointer until the drop, wherever that goes. Put the ghost last in its window, so that it is in front and no list
// clips it.
class DragAndDrop : public Control {
public:
    using Control::Control;

    // Positions are in screen units.
    std::function<bool(Common::Vector2 position)> CanBegin;
    std::function<void(Common::Vector2 position)> OnPressed, OnMove;
    std::function<void(std::optional<Common::Vector2> position)> OnReleased; // It has none when it was cancelled.
    Control* Ghost = nullptr;

    bool IsPressed() const { return _pointer.has_value(); }

protected:
    void Disabled() override { Release(std::nullopt); }
    void SizeChanged() override;

    bool Hits(Common::Vector2 point) const override { return Area().Contains(point); }
    bool PointerDown(PointerEvent& event) override;
    bool BeginDrag(PointerEvent& event) override;
    void Drag(PointerEvent& event) override;
    void PointerUp(PointerEvent& event) override;

private:
    void Release(std::optional<Common::Vector2> position);
    void MoveBy(Common::Vector2 offset);

    std::optional<int> _pointer;
};

} // namespace Engine
