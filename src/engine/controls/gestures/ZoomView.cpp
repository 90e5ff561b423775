/*
 * Keeps a centre and a scale, and places the children by them. Gestures, setters and layout all
 * end in Show, which limits the scale and moves each child. The centre is stored as asked, and
 * Center() limits it anew for the present sizes.
 */
#include "engine/controls/gestures/ZoomView.h"

#include "engine/controls/layout/Layout.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

using Common::Vector2;

namespace Engine {

ZoomView::ZoomView() {
    Listen();
}

ZoomView::ZoomView(Form& form, std::string_view name) : GestureArea(form, name) {
    Listen();
}

void ZoomView::Listen() {
    // Subtracting the local origin leaves a pure distance; dividing by the scale gives content
    // units.
    Gestures.OnPan = [this](Vector2 offset) { Show(Center() - (ToLocal(offset) - ToLocal({})) / _scale, _scale); };
    Gestures.OnZoom = [this](float factor) { Show(Center(), _scale / factor); };
}

bool ZoomView::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    // A bound that passes the other takes it along: min 2 on a range of 0.4 to 1 gives 2 to 2.
    if (attribute == "min")
        SetRange(ToNumber(value), std::max(ToNumber(value), _maxValue));
    else if (attribute == "max")
        SetRange(std::min(ToNumber(value), _minValue), ToNumber(value));
    else
        return GestureArea::Apply(attribute, value, vocabulary);
    return true;
}

void ZoomView::SetRange(float min, float max) {
    // Put this way round, the test also refuses NaN.
    if (!(min > 0 && min <= max)) throw std::invalid_argument("is no range of scales");
    _minValue = min;
    _maxValue = max;
    Show(_center, _scale);
}

void ZoomView::SetValue(float scale) {
    Gestures.Stop();
    Show(_center, scale);
}

Vector2 ZoomView::Center() const {
    Vector2 content;
    for (const auto* child : Arranged())
        content = {std::max(content.X, child->Width()), std::max(content.Y, child->Height())};
    // Content 1000 wide in a view of 400 at scale 0.5 shows 800, so the centre may move 100 either
    // way.
    const auto overhang = (content - Area().Size() / _scale) / 2;
    const auto within = [](float value, float limit) { return limit > 0 ? std::clamp(value, -limit, limit) : 0; };
    return {within(_center.X, overhang.X), within(_center.Y, overhang.Y)};
}

void ZoomView::SetCenter(Vector2 point) {
    Gestures.Stop();
    Show(point, _scale);
}

void ZoomView::Arrange(Axis axis) {
    for (auto* child : Arranged()) {
        const float length = child->Wanted(axis).Preferred;
        child->Place(axis, (Length(axis) - length) / 2, length);
    }
    Show(_center, _scale);
}

void ZoomView::Show(Vector2 center, float scale) {
    _center = center;
    // std::clamp would let NaN through.
    _scale = std::isnan(scale) ? _maxValue : std::clamp(scale, _minValue, _maxValue);
    const auto shift = -Center() * _scale;
    for (auto* child : Arranged()) {
        child->SetScale(_scale);
        // A control scales about its pivot, which need not be its centre.
        child->SetShift(shift + child->Area().Center() * (1 - _scale));
    }
}

} // namespace Engine
