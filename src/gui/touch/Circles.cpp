#include "gui/touch/Circles.h"

#include <algorithm>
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

void AddBand(Engine::Shape& shape, Vector2 center, Edge inner, Edge outer, float share) {
    const auto corner = [&](Edge edge, int segment) {
        const float angle = std::min(static_cast<float>(segment) / SegmentCount, share) * 2 * std::numbers::pi_v<float>;
        return Engine::Vertex{center + Vector2{std::sin(angle), std::cos(angle)} * edge.Radius, {}, edge.Tint};
    };
    for (int i = 0; i < SegmentCount && static_cast<float>(i) < share * SegmentCount; ++i)
        shape.Add(corner(inner, i), corner(inner, i + 1), corner(outer, i + 1), corner(outer, i));
}

} // namespace

void AddDisc(Engine::Shape& shape, Vector2 center, float radius, Color middle, Color rim) {
    AddBand(shape, center, {0, middle}, {radius, rim}, 1);
}

void AddRing(Engine::Shape& shape, Vector2 center, float radius, float width, Color color, float share) {
    const float half = std::max(width - SoftEdge, 0.0f) / 2;
    const Edge edges[] = {{radius - half - SoftEdge, color.WithAlpha(0)},
                          {radius - half, color},
                          {radius + half, color},
                          {radius + half + SoftEdge, color.WithAlpha(0)}};
    for (int i = 0; i < 3; ++i) AddBand(shape, center, edges[i], edges[i + 1], share);
}

void AddSector(Engine::Shape& shape, float radius, Color color, float share) {
    AddBand(shape, {}, {0, color}, {radius, color}, share);
}

} // namespace Gui
