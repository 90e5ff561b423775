#include "engine/controls/interactive/Link.h"

#include "common/math/Geometry.h"
#include "engine/controls/layout/Layout.h"

#include <algorithm>
#include <cmath>

using Common::Normalized;
using Common::Vector2;

namespace Engine {
namespace {

Vector2 Left(Vector2 direction) {
    return {-direction.Y, direction.X};
}

// A curve that bends once, in pieces that meet edge to edge.
void AddBend(Shape& shape, Vector2 start, Vector2 bend, Vector2 end, float width) {
    float wanted = std::nearbyint((end - start).Length() / width);
    int count = std::isfinite(wanted) && wanted > 10 ? int(wanted) : 10;
    auto from = start;
    auto edge = Left(Normalized(bend - start)) * (width / 2);
    for (int i = 1; i <= count; ++i) {
        float t = float(i) / float(count), next = t + 1 / float(count);
        auto to = Common::Geometry::Bezier(start, bend, end, t);
        auto nextEdge = Left(Normalized(to - from)) * (width / 2);
        shape.Add({from + edge, {t, 0}, {}}, {from - edge, {t, 1}, {}}, {to - nextEdge, {next, 1}, {}},
                  {to + nextEdge, {next, 0}, {}});
        from = to;
        edge = nextEdge;
    }
}

} // namespace

void Link::SetPoints(Vector2 from, Vector2 to) {
    bool rightToLeft = (to.Y < from.Y) != (to.X < from.X);
    if (std::exchange(_rightToLeft, rightToLeft) != rightToLeft) NeedPaint();
    SetActive(true);
    SetFloating(true);
    SetPivot({0, 0});
    SetAnchor(Anchor::At({0, 0}, {std::min(from.X, to.X), std::min(from.Y, to.Y)}));
    SetWidth(std::abs(to.X - from.X));
    SetHeight(std::abs(to.Y - from.Y));
}

void Link::SetStroke(float width, std::shared_ptr<const Texture> texture) {
    _stroke = width;
    _texture = std::move(texture);
    NeedPaint();
}

bool Link::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "stroke")
        SetStroke(ToNumber(value), _texture);
    else if (attribute == "picture")
        SetStroke(_stroke, vocabulary.Picture(value).Texture);
    else if (attribute == "color")
        SetTint(ToColor(value, vocabulary));
    else
        return Control::Apply(attribute, value, vocabulary);
    return true;
}

void Link::Paint(std::vector<Shape>& picture) {
    auto area = Area();
    auto& shape = picture.emplace_back(Shape{_texture});
    if (_rightToLeft)
        PaintStroke(shape, {area.Right(), area.Y}, {area.X, area.Top()});
    else
        PaintStroke(shape, {area.X, area.Y}, {area.Right(), area.Top()});
}

void StraightLink::PaintStroke(Shape& shape, Vector2 start, Vector2 end) const {
    auto edge = Left(Normalized(end - start)) * (Stroke() / 2);
    shape.Add({start + edge, {0, 0}, {}}, {start - edge, {0, 1}, {}}, {end - edge, {1, 1}, {}},
              {end + edge, {1, 0}, {}});
}

void CurvedLink::PaintStroke(Shape& shape, Vector2 start, Vector2 end) const {
    auto middle = (start + end) / 2;
    AddBend(shape, start, {start.X, (end.Y + 2 * start.Y) / 3}, middle, Stroke());
    AddBend(shape, middle, {end.X, (2 * end.Y + start.Y) / 3}, end, Stroke());
}

} // namespace Engine
