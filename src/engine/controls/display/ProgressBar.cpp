/*
 * Draws a bar as a faint track with a filled part over it, plain, striped or dashed. The setters
 * store a value and ask for a new paint, and Paint then builds the shapes from the stored state.
 * Places are shares of the frame, 0 to 1 from the left and from the top; one function in Paint
 * turns them into positions, so slant and mirroring are applied there alone. Pieces cuts the
 * pattern by the bar's width, and Paint trims it to the filled part.
 */
#include "engine/controls/display/ProgressBar.h"

#include "engine/controls/layout/Layout.h"

#include <algorithm>
#include <stdexcept>
#include <tuple>

using Common::Vector2;

namespace Engine {
namespace {

// Solid has no word here: a bar is solid until the attribute names a pattern.
BarPattern ToPattern(std::string_view text) {
    if (text == "stripes") return BarPattern::Stripes;
    if (text == "dashes") return BarPattern::Dashes;
    throw std::invalid_argument("is neither stripes nor dashes");
}

} // namespace

// x0 may not exceed x1, because Paint clamps between the two.
void ProgressBar::SetFilled(float x0, float x1, float y0, float y1) {
    if (std::tie(_x0, _x1, _y0, _y1) == std::tie(x0, x1, y0, y1)) return;
    std::tie(_x0, _x1, _y0, _y1) = std::tie(x0, x1, y0, y1);
    NeedPaint();
}

void ProgressBar::SetPicture(const Sprite& sprite, float size) {
    _sprite = sprite;
    // Paint divides by the size, so it stays at 1 or more.
    _size = std::max(1.0f, size);
    NeedPaint();
}

void ProgressBar::SetSlant(float slant) {
    if (Changes(_slant, slant)) NeedPaint();
}

void ProgressBar::SetPattern(BarPattern pattern) {
    if (Changes(_pattern, pattern)) NeedPaint();
}

void ProgressBar::SetMirrored(bool mirrored) {
    if (Changes(_mirrored, mirrored)) NeedPaint();
}

bool ProgressBar::Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) {
    if (attribute == "value")
        Set(ToNumber(value));
    else if (attribute == "color") {
        _color = ToColor(value, vocabulary);
        NeedPaint();
    } else if (attribute == "track") {
        _track = ToNumber(value);
        NeedPaint();
    } else if (attribute == "slant")
        SetSlant(ToNumber(value));
    else if (attribute == "pattern")
        SetPattern(ToPattern(value));
    else if (attribute == "mirrored")
        SetMirrored(ToBool(value));
    else if (attribute == "picture")
        SetPicture(vocabulary.Picture(value), _size);
    else if (attribute == "picture-size")
        SetPicture(_sprite, ToNumber(value));
    else
        return Control::Apply(attribute, value, vocabulary);
    return true;
}

void ProgressBar::Paint(std::vector<Shape>& picture) {
    auto area = Area();
    // The slant takes its room from the width. With a frame of 204 and a slant of 4, the foot runs
    // from 0 to 200 and the top from 4 to 204.
    float width = std::max(0.0f, area.Width - _slant);
    auto corner = [&](float x, float y, Common::Color color) {
        Vector2 place = {area.X + (_mirrored ? 1 - x : x) * width + (1 - y) * _slant, area.Top() - y * area.Height};
        // The texture is pinned to the frame, not to the filled part, so it doesn't slide as the
        // bar grows. At a size of 100, a frame 200 wide shows it twice.
        return Vertex{place, {x * area.Width / _size, 1 - y * area.Height / _size}, color};
    };
    // The piece's top may begin earlier than its foot, by a share of the width.
    auto add = [&](Shape& shape, Span piece, Span rows, float lean, Common::Color color) {
        auto within = [&](float x) { return std::clamp(x, _x0, _x1); };
        shape.Add(corner(within(piece.From - lean), rows.From, color),
                  corner(within(piece.To - lean), rows.From, color), corner(within(piece.To), rows.To, color),
                  corner(within(piece.From), rows.To, color));
    };
    if (_track > 0) {
        Common::Color track = {1, 1, 1, _track};
        picture.emplace_back().Add(corner(0, 0, track), corner(1, 0, track), corner(1, 1, track), corner(0, 1, track));
    }
    // An empty bar still shows its track.
    if (_x0 == _x1 || _y0 == _y1) return;

    auto& shape = picture.emplace_back(Shape{_sprite.Texture});
    if (_pattern == BarPattern::Solid) return add(shape, {_x0, _x1}, {_y0, _y1}, 0, _color);
    const bool isStriped = _pattern == BarPattern::Stripes;
    // Stripes lean against the bar's own slant.
    const float lean = isStriped && width > 0 ? (area.Height / 2 + (_mirrored ? -_slant : _slant)) / width : 0;
    // The dimmed ground goes in first, so that the stripes lie over it.
    if (isStriped) add(shape, {_x0, _x1}, {_y0, _y1}, 0, _color * Common::Color{0.4f, 0.5f, 0.56f, 1});
    for (const auto& piece : Pieces(width)) add(shape, piece, {_y0, _y1}, lean, _color);
}

// The stripes or dashes that the filled part touches. They stay in place while it grows.
std::vector<ProgressBar::Span> ProgressBar::Pieces(float width) const {
    const float length = _pattern == BarPattern::Stripes ? 5.5f : 12;
    const float period = _pattern == BarPattern::Stripes ? 10 : 15;
    std::vector<Span> pieces;
    for (float start = 0; start < width + period; start += period) {
        const Span piece = {start / width, (start + length) / width};
        // A stripe's top reaches left of its foot, so one that starts up to a period past the
        // filled end is kept too. With 50 units filled, the stripe at 50 counts; Paint clamps away
        // what lies outside.
        if (piece.To > _x0 && start - period < _x1 * width) pieces.push_back(piece);
    }
    return pieces;
}

} // namespace Engine
