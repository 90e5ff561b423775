#include "engine/controls/display/Picture.h"

#include "engine/controls/layout/Layout.h"
#include "engine/graphics/Material.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using Common::Rect;
using Common::Vector2;

namespace Engine {
namespace {

PictureFit ToFit(std::string_view text) {
    if (text == "stretch") return PictureFit::Stretch;
    if (text == "inside") return PictureFit::Inside;
    if (text == "cover") return PictureFit::Cover;
    throw std::invalid_argument("is neither stretch, inside nor cover");
}

// A point of one rectangle at the same share of another.
Vector2 Carry(Vector2 point, const Rect& from, const Rect& to) {
    return {to.X + (point.X - from.X) / from.Width * to.Width, to.Y + (point.Y - from.Y) / from.Height * to.Height};
}

} // namespace

void Picture::Set(const Sprite& sprite) {
    if (_sprite.Texture == sprite.Texture && _sprite.Region == sprite.Region) return;
    bool sameSize = _sprite.Size == sprite.Size;
    _sprite = sprite;
    NeedPaint();
    if (!sameSize) NeedLayout();
}

void Picture::SetFit(PictureFit fit) {
    if (Changes(_fit, fit)) NeedPaint();
}

void Picture::SetBorders(const Margins& shares, float size) {
    if (_borders == shares && _borderSize == size) return;
    _borders = shares;
    _borderSize = size;
    NeedPaint();
}

void Picture::SetFill(float share, FillFrom from) {
    share = std::clamp(share, 0.0f, 1.0f);
    if (_fill == share && _from == from) return;
    _fill = share;
    _from = from;
    NeedPaint();
}

void Picture::SetDisplayRect(float minX, float minY, float maxX, float maxY) {
    Rect display = {minX, minY, maxX - minX, maxY - minY};
    if (Changes(_display, display)) NeedPaint();
}

bool Picture::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "picture")
        Set(vocabulary.Picture(value));
    else if (attribute == "color")
        SetTint(ToColor(value, vocabulary));
    else if (attribute == "hue-shift") // by the tint; (0, 0, 0, 1) leaves the picture as it is
        SetMaterial(ToBool(value) ? std::optional(Material::HueShift()) : std::nullopt);
    else if (attribute == "fit")
        SetFit(ToFit(value));
    else if (attribute == "borders") {
        auto numbers = ToNumbers(value); // share, size
        float share = numbers.at(0);
        SetBorders({share, share, share, share}, numbers.at(1));
    } else
        return Control::Apply(attribute, value, vocabulary);
    return true;
}

// As high as its proportions ask at the width that it got.
Extent Picture::Measure(Axis axis) {
    auto result = Control::Measure(axis);
    if (axis == Axis::Vertical && _sprite && _sprite.Size.X > 0 && _fit == PictureFit::Inside)
        result.Preferred = std::max(result.Preferred, Width() * _sprite.Size.Y / _sprite.Size.X);
    return result;
}

void Picture::Paint(std::vector<Shape>& picture) {
    if (!_sprite || Width() <= 0 || Height() <= 0) return;
    auto& shape = picture.emplace_back(Shape{_sprite.Texture});
    auto area = Area(), region = _sprite.Region;
    float excess = _sprite.Size.Y > 0 ? area.Width / area.Height * _sprite.Size.Y / _sprite.Size.X : 1; // 1: same shape
    if (_fit == PictureFit::Inside) {
        Vector2 size = area.Size();
        (excess > 1 ? size.X : size.Y) *= excess > 1 ? 1 / excess : excess;
        area = {area.Center().X - size.X / 2, area.Center().Y - size.Y / 2, size.X, size.Y};
    } else if (_fit == PictureFit::Cover) {
        Vector2 size = region.Size();
        (excess > 1 ? size.Y : size.X) *= excess > 1 ? 1 / excess : excess;
        region = {region.Center().X - size.X / 2, region.Center().Y - size.Y / 2, size.X, size.Y};
    }

    if (_borderSize > 0)
        PaintBordered(shape, area);
    else if (_fill < 1)
        PaintFilled(shape, area, region);
    else
        shape.Add(area, {}, region);

    if (_display != Rect{0, 0, 1, 1}) {
        auto frame = Area();
        Rect part = {frame.X + _display.X * frame.Width, frame.Y + _display.Y * frame.Height,
                     _display.Width * frame.Width, _display.Height * frame.Height};
        for (auto& corner : shape.Corners) corner.Position = Carry(corner.Position, frame, part);
    }
}

void Picture::PaintBordered(Shape& shape, const Rect& area) const {
    float border = std::min({_borderSize, area.Width / 2, area.Height / 2});
    const auto& region = _sprite.Region;
    float across[] = {area.X, area.X + border, area.Right() - border, area.Right()};
    float up[] = {area.Y, area.Y + border, area.Top() - border, area.Top()};
    float u[] = {region.X, region.X + region.Width * _borders.Left, region.Right() - region.Width * _borders.Right,
                 region.Right()};
    float v[] = {region.Y, region.Y + region.Height * _borders.Bottom, region.Top() - region.Height * _borders.Top,
                 region.Top()};
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x)
            shape.Add({across[x], up[y], across[x + 1] - across[x], up[y + 1] - up[y]}, {},
                      {u[x], v[y], u[x + 1] - u[x], v[y + 1] - v[y]});
}

void Picture::PaintFilled(Shape& shape, const Rect& area, const Rect& region) const {
    auto cut = [this](Rect rect) {
        if (_from == FillFrom::Right) rect.X += rect.Width * (1 - _fill);
        if (_from == FillFrom::Top) rect.Y += rect.Height * (1 - _fill);
        (_from == FillFrom::Left || _from == FillFrom::Right ? rect.Width : rect.Height) *= _fill;
        return rect;
    };
    if (_from != FillFrom::Around) return shape.Add(cut(area), {}, cut(region));

    // The hand of a clock meets the edge where its longer share reaches half the side.
    auto onEdge = [&](float turn) {
        float angle = turn * 2 * std::numbers::pi_v<float>;
        Vector2 hand = {std::sin(angle), std::cos(angle)};
        hand *= 0.5f / std::max(std::abs(hand.X), std::abs(hand.Y));
        return Vector2{area.X + (hand.X + 0.5f) * area.Width, area.Y + (hand.Y + 0.5f) * area.Height};
    };
    auto vertex = [&](Vector2 point) { return Vertex{point, Carry(point, area, region), {}}; };
    constexpr float stops[] = {0, 0.125f, 0.375f, 0.625f, 0.875f, 1}; // the top, the corners, the top again
    for (int i = 0; i < 5 && stops[i] < _fill; ++i) {
        auto end = vertex(onEdge(std::min(stops[i + 1], _fill)));
        shape.Add(vertex(area.Center()), vertex(onEdge(stops[i])), end, end);
    }
}

} // namespace Engine
