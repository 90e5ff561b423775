#include "combat/views/kinds/RopeView.h"

#include "combat/motion/Body.h"
#include "combat/views/drawing/Drawing.h"

namespace Combat {

void RopeView::SetRope(const Body* anchor, float maxLength) {
    _anchor = anchor ? anchor->shared_from_this() : nullptr;
    _maxLength = maxLength;
    _length = -1;
}

void RopeView::Update(const Body& body, float) {
    if (!_anchor) return;
    const auto from = body.VisualWorldPosition(), to = _anchor->VisualWorldPosition();
    const bool isNew = _length < 0;
    _length = std::max(_length, Distance(from, to));
    if (isNew || _length < _maxLength / 2) {
        for (std::size_t i = 0; i < Segments; ++i)
            _points[i] = from + (to - from) * (static_cast<float>(i) / (Segments - 1));
        return;
    }

    _points.front() = from;
    _points.back() = to;
    const auto follow = [step = _length / (Segments - 1)](Vector2& point, Vector2 leader) {
        point = leader + Normalized(point - leader) * step;
    };
    for (std::size_t i = 1; i < Segments - 1; ++i) follow(_points[i], _points[i - 1]);
    for (std::size_t i = Segments - 2; i > 0; --i) follow(_points[i], _points[i + 1]);
}

void RopeView::Draw(Engine::Canvas& canvas, const Body& body) const {
    if (!_anchor || _length <= 0) return;
    const float width = std::max(body.WorldScale() * 0.35f, 0.1f);
    std::array<RibbonPoint, Segments> ribbon;
    float links = 0;
    for (std::size_t i = 0; i < Segments; ++i) {
        if (i > 0) links += Distance(_points[i - 1], _points[i]) * _link.Size.Y / width;
        ribbon[i] = {_points[i], width, _color, links};
    }
    DrawRibbon(canvas, _link, ribbon, {.Z = Depth::Trails});
}

} // namespace Combat
