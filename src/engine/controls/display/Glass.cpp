#include "engine/controls/display/Glass.h"

#include <algorithm>

using Common::Color;
using Common::Rect;
using Common::Vector2;

namespace Engine {

CutRectangle Cut(const Rect& area, float cut) {
    cut = std::clamp(cut, 0.0f, std::min(area.Width, area.Height));
    return {{{area.X, area.Y},
             {area.Right() - cut, area.Y},
             {area.Right(), area.Y + cut},
             {area.Right(), area.Top()},
             {area.X + cut, area.Top()},
             {area.X, area.Top() - cut}}};
}

void AddFilled(Shape& shape, const CutRectangle& outline, const ColorAt& color) {
    auto corner = [&](std::size_t i) { return Vertex{outline[i], {}, color(outline[i])}; };
    shape.Add(corner(0), corner(1), corner(2), corner(3));
    shape.Add(corner(0), corner(3), corner(4), corner(5));
}

void AddOutline(Shape& shape, const Rect& area, float cut, float width, const ColorAt& color) {
    // From the outer edge inwards: clear, full, full, clear.
    constexpr float soft = 0.5f;
    const float depths[] = {-soft, soft, width - soft, width + soft};
    const float strengths[] = {0, 1, 1, 0};
    constexpr int pieces = 8; // a long edge follows the colour's bends

    CutRectangle rings[4];
    for (int ring = 0; ring < 4; ++ring) {
        float depth = depths[ring];
        Rect inner = {area.X + depth, area.Y + depth, area.Width - 2 * depth, area.Height - 2 * depth};
        rings[ring] = Cut(inner, std::max(0.0f, cut - depth * 0.586f)); // keeps the same distance at the slanted edges
    }
    for (std::size_t edge = 0; edge < 6; ++edge) {
        auto next = (edge + 1) % 6;
        int count = (rings[0][next] - rings[0][edge]).SquaredLength() > 100 * 100 ? pieces : 1;
        auto point = [&](int ring, int piece) {
            auto place = rings[ring][edge] + (rings[ring][next] - rings[ring][edge]) * (float(piece) / float(count));
            auto tint = color(place);
            return Vertex{place, {}, tint.WithAlpha(tint.A * strengths[ring])};
        };
        for (int piece = 0; piece < count; ++piece)
            for (int ring = 0; ring < 3; ++ring)
                shape.Add(point(ring, piece), point(ring, piece + 1), point(ring + 1, piece + 1),
                          point(ring + 1, piece));
    }
}

ColorAt Even(Color color) {
    return [color](Vector2) { return color; };
}

ColorAt Across(const Rect& area, Color left, Color right) {
    return [=](Vector2 point) { return Mix(left, right, area.Width > 0 ? (point.X - area.X) / area.Width : 0); };
}

ColorAt Upright(const Rect& area, Color bottom, Color top) {
    return [=](Vector2 point) { return Mix(bottom, top, area.Height > 0 ? (point.Y - area.Y) / area.Height : 0); };
}

} // namespace Engine
