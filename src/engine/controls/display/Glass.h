#pragma once

#include "common/math/Color.h"
#include "common/math/Vector2.h"
#include "engine/graphics/Shape.h"

#include <array>
#include <functional>
#include <vector>

namespace Engine {

constexpr float PaleOpacity = 0.38f; // of what can't be used now

// The dark glass behind a colour of the theme, opaque. It is a little colder than the colour, and darker at the bottom.
constexpr Common::Color GlassTop(Common::Color color) {
    return (color * Common::Color{0.1f, 0.115f, 0.14f}).WithAlpha(1);
}
constexpr Common::Color GlassBottom(Common::Color color) {
    return (color * Common::Color{0.05f, 0.057f, 0.078f}).WithAlpha(1);
}

// A rectangle whose upper left and lower right corners are cut off, counter-clockwise.
using CutRectangle = std::array<Common::Vector2, 6>;
CutRectangle Cut(const Common::Rect& area, float cut);

// The shapes that panels, buttons and bars are made of. Colours may change from point to point.
using ColorAt = std::function<Common::Color(Common::Vector2)>;
void AddFilled(Shape& shape, const CutRectangle& outline, const ColorAt& color);
// Lies inside the outline; its edges are soft.
void AddOutline(Shape& shape, const Common::Rect& area, float cut, float width, const ColorAt& color);
ColorAt Even(Common::Color color);
// Fades from one side to the other.
ColorAt Across(const Common::Rect& area, Common::Color left, Common::Color right);
ColorAt Upright(const Common::Rect& area, Common::Color bottom, Common::Color top);

} // namespace Engine
