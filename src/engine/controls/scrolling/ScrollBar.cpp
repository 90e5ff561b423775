/*
 * Keeps the handle's length and place as shares of the bar, paints them, and turns a press or drag
 * into a new share for OnDragged. A drag leaves _share as it is: the handle moves once the owner
 * answers with Set. At a length of 1 there is nothing to scroll, so the bar is neither painted nor
 * hit.
 */
#include "engine/controls/scrolling/ScrollBar.h"

#include "engine/controls/layout/Vocabulary.h"

#include <algorithm>

namespace Engine {

ScrollBar::ScrollBar(Axis axis) : _axis(axis) {
    SetFloating(true);
    bool upright = axis == Axis::Vertical;
    SetPivot(upright ? Common::Vector2{1, 0.5f} : Common::Vector2{0.5f, 0});
    SetAnchor(upright ? Anchor{{1, 0}, {1, 1}, {}} : Anchor{{0, 0}, {1, 0}, {}});
    upright ? SetWidth(Thickness) : SetHeight(Thickness);
}

void ScrollBar::Set(float size, float share) {
    size = std::clamp(size, MinHandle, 1.0f);
    share = std::clamp(share, 0.0f, 1.0f);
    if (_size == size && _share == share) return;
    _size = size;
    _share = share;
    NeedPaint();
}

void ScrollBar::TakeLook(const Vocabulary& vocabulary) {
    if (Changes(_color, vocabulary.Color("ScrollBar"))) NeedPaint();
}

// A little wider than it looks, for fingers.
bool ScrollBar::Hits(Common::Vector2 point) const {
    constexpr float extra = 8;
    auto area = Area();
    return _size < 1 && point.X >= area.X - extra && point.X < area.Right() + extra && point.Y >= area.Y - extra &&
           point.Y < area.Top() + extra;
}

float ScrollBar::ShareAt(const PointerEvent& event) const {
    auto point = ToLocal(event.Position);
    auto area = Area();
    // Y grows upwards, so a vertical bar is measured down from its top.
    float way = _axis == Axis::Vertical ? area.Top() - point.Y : point.X - area.X;
    return Length(_axis) > 0 ? way / Length(_axis) : 0;
}

bool ScrollBar::PointerDown(PointerEvent& event) {
    _pressed = true;
    NeedPaint();
    // The handle can only travel over what it leaves free. With a size of 0.2 and a share of 0.5
    // it covers 0.4 to 0.6: a press at 0.45 grips it at 0.05, while one at 0.9 takes its middle,
    // 0.1, and Drag reports (0.9 - 0.1) / 0.8 = 1.
    float begin = _share * (1 - _size);
    _grip = ShareAt(event) - begin;
    if (_grip < 0 || _grip > _size) _grip = _size / 2; // beside the handle: it comes to the finger
    Drag(event);
    return true;
}

void ScrollBar::PointerUp(PointerEvent&) {
    _pressed = false;
    NeedPaint();
}

void ScrollBar::Drag(PointerEvent& event) {
    // A full handle has no way to go, and the division would be by zero.
    if (_size < 1 && OnDragged) OnDragged(std::clamp((ShareAt(event) - _grip) / (1 - _size), 0.0f, 1.0f));
}

void ScrollBar::Paint(std::vector<Shape>& picture) {
    if (_size >= 1) return;
    auto& shape = picture.emplace_back();
    auto area = Area();
    shape.Add(area, {1, 1, 1, 0.06f});
    float length = Length(_axis) * _size, start = Length(_axis) * (1 - _size) * _share;
    auto handle = _axis == Axis::Vertical ? Common::Rect{area.X, area.Top() - start - length, area.Width, length}
                                          : Common::Rect{area.X + start, area.Y, length, area.Height};
    shape.Add(handle, _pressed ? _color.WithAlpha(1) : _color);
}

} // namespace Engine
