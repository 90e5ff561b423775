#include "engine/controls/interactive/Slider.h"

#include "engine/controls/display/Glass.h"
#include "engine/controls/layout/Layout.h"

#include <algorithm>
#include <cmath>

using Common::Rect;

namespace Engine {
namespace {

constexpr float TrackHeight = 8;
constexpr float HandleWidth = 18;
constexpr float HandleHeight = 32;
constexpr float StripHeight = 28;
constexpr float StripHandleHeight = 42;
constexpr float StripFrame = 3; // around the handle's colour

} // namespace

float Slider::Kept(float value) const {
    value = std::clamp(value, _min, _max);
    return _whole ? std::nearbyint(value) : value;
}

void Slider::SetSilently(float value) {
    value = Kept(value);
    if (Changes(_value, value)) NeedPaint();
}

void Slider::Set(float value) {
    if (_value == Kept(value)) return;
    SetSilently(value);
    if (OnChanged) OnChanged(_value);
}

bool Slider::Step(int direction, bool isHeld) {
    const float before = _value, large = (_max - _min) / 20;
    const float step = _whole ? std::max(isHeld ? std::nearbyint(large) : 1, 1.0f) : large;
    Set(_value + float(direction) * step);
    return _value != before;
}

void Slider::SetRange(float min, float max, bool whole) {
    _min = min;
    _max = std::max(min, max);
    _whole = whole;
    NeedPaint();
    Set(_value);
}

void Slider::SetStrip(std::vector<Common::Color> colors) {
    if (Changes(_strip, std::move(colors))) NeedPaint();
}

void Slider::TakeLook(const Vocabulary& vocabulary) {
    _color = vocabulary.Color("Button");
    NeedPaint();
}

bool Slider::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "min")
        SetRange(ToNumber(value), _max, _whole);
    else if (attribute == "max")
        SetRange(_min, ToNumber(value), _whole);
    else if (attribute == "whole")
        SetRange(_min, _max, ToBool(value));
    else if (attribute == "value")
        SetSilently(ToNumber(value));
    else
        return Control::Apply(attribute, value, vocabulary);
    return true;
}

// A thumb finds it as easily as a button, which is higher.
bool Slider::Hits(Common::Vector2 point) const {
    constexpr float margin = 8;
    const auto area = Area();
    return Rect{area.X, area.Y - margin, area.Width, area.Height + 2 * margin}.Contains(point);
}

bool Slider::PointerDown(PointerEvent& event) {
    if (!IsInteractable()) return true;
    _valueBefore = _value;
    _pressed = true;
    NeedPaint();
    Follow(event);
    return true;
}

void Slider::PointerUp(PointerEvent&) {
    _pressed = false;
    NeedPaint();
}

// A finger that goes up or down means the list that the slider stands in, if there is one.
bool Slider::BeginDrag(PointerEvent& event) {
    if (!_pressed) return false;
    auto way = event.Position - event.PressedAt;
    if (std::abs(way.X) < std::abs(way.Y) && PassDragOn(event)) Set(_valueBefore);
    return true;
}

void Slider::Follow(const PointerEvent& event) {
    float room = Width() - HandleWidth;
    if (room <= 0) return;
    float share = (ToLocal(event.Position).X - Area().X - HandleWidth / 2) / room;
    Set(std::lerp(_min, _max, std::clamp(share, 0.0f, 1.0f)));
}

void Slider::Paint(std::vector<Shape>& picture) {
    auto area = Area();
    float share = _max > _min ? (_value - _min) / (_max - _min) : 0;
    float middle = area.X + HandleWidth / 2 + share * (area.Width - HandleWidth);

    auto& shape = picture.emplace_back();
    if (!_strip.empty())
        return PaintStrip(
            shape, {middle - HandleWidth / 2, area.Center().Y - StripHandleHeight / 2, HandleWidth, StripHandleHeight});
    Rect track = {area.X, area.Center().Y - TrackHeight / 2, area.Width, TrackHeight};
    Rect filled = {track.X, track.Y, middle - track.X, TrackHeight};
    Rect handle = {middle - HandleWidth / 2, area.Center().Y - HandleHeight / 2, HandleWidth, HandleHeight};
    AddFilled(shape, Cut(track, 4), Even({1, 1, 1, 0.1f}));
    AddFilled(shape, Cut(filled, 4), Across(filled, _color.WithAlpha(0.45f), _color));
    AddFilled(shape, Cut(handle, 6), Even(_pressed ? Common::Color() : Mix(_color, {}, 0.35f)));
}

Common::Color Slider::StripColorAt(float share) const {
    const float place = share * float(_strip.size() - 1);
    const auto before = std::size_t(place), after = std::min(before + 1, _strip.size() - 1);
    return Mix(_strip[before], _strip[after], place - float(before));
}

// The strip begins and ends with its first and last colour under the handle's middle.
void Slider::PaintStrip(Shape& shape, const Rect& handle) const {
    const auto area = Area();
    const float bottom = area.Center().Y - StripHeight / 2, left = area.X + HandleWidth / 2;
    const float room = area.Width - HandleWidth;
    const auto piece = [&](float from, float to, Common::Color first, Common::Color last) {
        const Rect rect = {from, bottom, to - from, StripHeight};
        AddFilled(shape, Cut(rect, 0), Across(rect, first, last));
    };
    piece(area.X, left, _strip.front(), _strip.front());
    for (std::size_t i = 0; i + 1 < _strip.size(); ++i) {
        const float step = room / float(_strip.size() - 1);
        piece(left + step * float(i), left + step * float(i + 1), _strip[i], _strip[i + 1]);
    }
    piece(area.Right() - HandleWidth / 2, area.Right(), _strip.back(), _strip.back());

    const Rect inside = {handle.X + StripFrame, handle.Y + StripFrame, handle.Width - 2 * StripFrame,
                         handle.Height - 2 * StripFrame};
    AddFilled(shape, Cut(handle, 4), Even({}));
    AddFilled(shape, Cut(inside, 2), Even(StripColorAt((_value - _min) / std::max(_max - _min, 1e-6f))));
}

} // namespace Engine
