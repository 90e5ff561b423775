#pragma once

#include "engine/controls/gestures/GestureArea.h"

namespace Engine {

// Shows content that may be larger than itself, such as a skill tree or a hull. The player pans it by dragging and
// zooms it by pinching or with the wheel:
//
//     <zoom name="Tree" min="0.4" max="1"> <stack width="3000" height="2000"> ... </stack> </zoom>
//
// Its children have their preferred size and share one centre, scale and position. The view takes `OnPan` and `OnZoom`
// of its gestures, and leaves the others to its owner.
class ZoomView : public GestureArea {
public:
    ZoomView();
    ZoomView(Form& form, std::string_view name);

    float MinValue() const { return _minValue; }
    float MaxValue() const { return _maxValue; }
    void SetRange(float min, float max);

    // The scale of the content. Setting it keeps the centre of the view in place and ends a pending zoom.
    float Value() const { return _scale; }
    void SetValue(float scale);

    // The point of the content that lies in the centre of the view, counted from the content's centre. It is kept where
    // the content covers the view.
    Common::Vector2 Center() const;
    void SetCenter(Common::Vector2 point);

    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override;

protected:
    Extent Measure(Axis) override { return {.Flexible = 1}; }
    void Arrange(Axis axis) override;
    bool Clips() const override { return true; }

private:
    void Listen();
    void Show(Common::Vector2 center, float scale);

    float _minValue = 0.4f;
    float _maxValue = 1;
    float _scale = 1;
    Common::Vector2 _center; // It is kept as it was asked for, because the content may get its size only later.
};

} // namespace Engine
