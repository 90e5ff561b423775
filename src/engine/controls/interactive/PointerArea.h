#pragma once

#include "engine/controls/Control.h"

#include <functional>

namespace Engine {

// Shows nothing and passes on what fingers do over it. What nobody listens to goes to the controls above.
class PointerArea : public Control {
public:
    using Control::Control;

    std::function<void(const PointerEvent&)> OnDown, OnUp, OnClick, OnBeginDrag, OnDrag, OnEndDrag, OnScroll;
    // Narrows it; the point is about the pivot. A round button: closer than half its width.
    std::function<bool(Common::Vector2 point)> HitTest;

protected:
    bool Hits(Common::Vector2 point) const override { return HitTest ? HitTest(point) : Area().Contains(point); }
    bool PointerDown(PointerEvent& event) override { return Call(OnDown, event) || OnUp || OnClick; }
    void PointerUp(PointerEvent& event) override { Call(OnUp, event); }
    void PointerClick(PointerEvent& event) override { Call(OnClick, event); }
    bool BeginDrag(PointerEvent& event) override { return Call(OnBeginDrag, event) || OnDrag || OnEndDrag; }
    void Drag(PointerEvent& event) override { Call(OnDrag, event); }
    void EndDrag(PointerEvent& event) override { Call(OnEndDrag, event); }
    bool Scroll(PointerEvent& event) override { return Call(OnScroll, event); }

private:
    static bool Call(const std::function<void(const PointerEvent&)>& listener, const PointerEvent& event) {
        if (listener) listener(event);
        return listener != nullptr;
    }
};

} // namespace Engine
