#pragma once

#include "engine/controls/Control.h"

#include <functional>

namespace Engine {

// Shows which part of something long is in sight. Its handle never shrinks below a tenth of it.
class ScrollBar : public Control {
public:
    static constexpr float Thickness = 6;
    static constexpr float MinHandle = 0.1f;

    explicit ScrollBar(Axis axis);

    std::function<void(float share)> OnDragged;

    void Set(float size, float share); // the handle's length and place, both 0 to 1
    float Size() const { return _size; }

    void TakeLook(const Vocabulary& vocabulary) override;

protected:
    void Disabled() override { _pressed = false; }
    void Paint(std::vector<Shape>& picture) override;
    bool Hits(Common::Vector2 point) const override;
    bool PointerDown(PointerEvent& event) override;
    void PointerUp(PointerEvent&) override;
    bool BeginDrag(PointerEvent&) override { return true; }
    void Drag(PointerEvent& event) override;

private:
    float ShareAt(const PointerEvent& event) const; // from the upper left

    Axis _axis;
    float _size = 1;
    float _share = 0;
    float _grip = 0; // where the finger holds the handle
    bool _pressed = false;
    Common::Color _color = Common::Color::FromRgb(0x50C0FF).WithAlpha(0.75f);
};

} // namespace Engine
