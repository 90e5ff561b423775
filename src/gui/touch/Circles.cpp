/*
 * Builds round shapes from bands of quads, each band lying between two edges that have their own
 * radius and color. A soft line is three such bands: a fade in, a solid core and a fade out. Discs
 * and glows need a single band. The rounded frame uses the same line edges but places its own
 * points, because its center jumps from corner to corner.
 */
#include "gui/touch/Circles.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

using Common::Color;
using Common::Vector2;

namespace Gui {
namespace {

constexpr int SegmentCount = 64;
constexpr float SoftEdge = 1.2f;

struct Edge {
    float Radius;
    Color Tint;
};

// From the inside of a line to its outside.
std::array<Edge, 4> EdgesOfLine(float radius, float width, Color color) {
    // For a width of 5 the core reaches 1.9 to either side and the fades end at 3.1, so half
    // strength falls at 2.5, half the width. Below a width of 1.2 there is no core, and the two
    // fades meet at the radius.
    const float half = std::max(width - SoftEdge, 0.0f) / 2;
    return {{{radius - half - SoftEdge, color.WithAlpha(0)},
             {radius - half, color},
             {radius + half, color},
             {radius + half + SoftEdge, color.WithAlpha(0)}}};
}

void AddBand(Engine::Shape& shape, Vector2 center, Edge inner, Edge outer, float share) {
    const auto corner = [&](Edge edge, int segment) {
        // Sine for x and cosine for y start at the top and run clockwise. The limit cuts the last
        // segment short: a share of 0.3 is 19.2 segments, so the twentieth ends at 0.3 of the
        // turn.
        const float angle = std::min(static_cast<float>(segment) / SegmentCount, share) * 2 * std::numbers::pi_v<float>;
        return Engine::Vertex{center + Vector2{std::sin(angle), std::cos(angle)} * edge.Radius, {}, edge.Tint};
    };
    for (int i = 0; i < SegmentCount && static_cast<float>(i) < share * SegmentCount; ++i)
        shape.Add(corner(inner, i), corner(inner, i + 1), corner(outer, i + 1), corner(outer, i));
}

} // namespace

void AddDisc(Engine::Shape& shape, Vector2 center, float radius, Color middle, Color rim) {
    // With an inner radius of 0 the quads shrink to triangles around the center.
    AddBand(shape, center, {0, middle}, {radius, rim}, 1);
}

void AddRing(Engine::Shape& shape, Vector2 center, float radius, float width, Color color, float share) {
    const auto edges = EdgesOfLine(radius, width, color);
    for (std::size_t i = 0; i + 1 < edges.size(); ++i) AddBand(shape, center, edges[i], edges[i + 1], share);
}

void AddGlow(Engine::Shape& shape, float radius, float width, Color color) {
    AddBand(shape, {}, {radius, color}, {radius + width, color.WithAlpha(0)}, 1);
}

void AddRoundedFrame(Engine::Shape& shape, const Common::Rect& area, float cornerRadius, float width, Color color) {
    constexpr int StepsPerCorner = 4, PointCount = 4 * (StepsPerCorner + 1);
    const auto point = [&](Edge edge, int index) {
        // The wrap lets index 20 return to the first point and close the frame.
        const int corner = index / (StepsPerCorner + 1) % 4, step = index % (StepsPerCorner + 1);
        // Corners run counterclockwise from the upper right. Index 4 ends the first at 90 degrees
        // and index 5 starts the second at the same angle around another center, so the quad
        // between them is a straight side.
        const float angle = (static_cast<float>(corner) + static_cast<float>(step) / StepsPerCorner) * 90;
        const bool isLeft = corner == 1 || corner == 2, isBottom = corner >= 2;
        const Vector2 center = {isLeft ? area.X + cornerRadius : area.Right() - cornerRadius,
                                isBottom ? area.Y + cornerRadius : area.Top() - cornerRadius};
        const float radians = angle * std::numbers::pi_v<float> / 180;
        return Engine::Vertex{center + Vector2{std::cos(radians), std::sin(radians)} * edge.Radius, {}, edge.Tint};
    };
    const auto edges = EdgesOfLine(cornerRadius - width / 2, width, color);
    for (std::size_t i = 0; i + 1 < edges.size(); ++i)
        for (int corner = 0; corner < PointCount; ++corner)
            shape.Add(point(edges[i], corner), point(edges[i], corner + 1), point(edges[i + 1], corner + 1),
                      point(edges[i + 1], corner));
}

} // namespace Gui
