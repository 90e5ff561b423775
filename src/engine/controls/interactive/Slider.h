#pragma once

#include "engine/controls/Control.h"

#include <functional>

namespace Engine {

class Slider : public Control {
public:
    Slider() { SetHeight(44); }
    Slider(Form& form, std::string_view name) : Control(form, name) { SetHeight(44); }

    std::function<void(float value)> OnChanged; // also when code changes it

    float Value() const { return _value; }
    void Set(float value);
    void SetSilently(float value);
    // Moves on for a key, and farther if that is held. Says whether there was room.
    bool Step(int direction, bool isHeld);
    void SetRange(float min, float max, bool whole = false);
    // It becomes a broad strip of these colours, evenly spaced, and its handle shows the chosen one.
    void SetStrip(std::vector<Common::Color> colors);

    void TakeLook(const Vocabulary& vocabulary) override;
    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    void Disabled() override { _pressed = false; }
    void Paint(std::vector<Shape>& picture) override;
    bool Hits(Common::Vector2 point) const override;
    bool PointerDown(PointerEvent& event) override;
    void PointerUp(PointerEvent&) override;
    bool BeginDrag(PointerEvent& event) override;
    void Drag(PointerEvent& event) override { Follow(event); }

private:
    float Kept(float value) const;
    Common::Color StripColorAt(float share) const;
    void PaintStrip(Shape& shape, const Common::Rect& handle) const;
    void Follow(const PointerEvent& event);

    float _value = 0;
    float _min = 0;
    float _max = 1;
    bool _whole = false;
    bool _pressed = false;
    float _valueBefore = 0;
    Common::Color _color = Common::Color::FromRgb(0x50C0FF);
    std::vector<Common::Color> _strip;
};

} // namespace Engine
