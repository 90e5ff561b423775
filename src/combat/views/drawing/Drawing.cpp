/*
 * Draws sprites, ribbons and beams after testing them against the screen, and builds ring meshes
 * for the caller to draw. A beam is a ribbon of four points, and a ribbon is a strip of quads
 * between pairs of corners set on both sides of its points.
 */
#include "combat/views/drawing/Drawing.h"

#include "combat/motion/Body.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using Engine::Vertex;

namespace Combat {
namespace {

// `points` must not be empty. The test uses a circle around the bounding box of all points, so a
// band that crosses the screen is kept even when each of its points lies outside.
bool SeesAny(const Engine::Canvas& canvas, std::span<const RibbonPoint> points) {
    auto low = points.front().Position, high = low;
    float width = 0;
    for (const auto& point : points) {
        low = {std::min(low.X, point.Position.X), std::min(low.Y, point.Position.Y)};
        high = {std::max(high.X, point.Position.X), std::max(high.Y, point.Position.Y)};
        width = std::max(width, point.Width);
    }
    return canvas.Sees((low + high) / 2, (high - low).Length() / 2 + width);
}

} // namespace

Engine::Placement PlaceOf(const Body& body) {
    return {body.VisualWorldPosition(), body.VisualWorldRotation(), body.WorldScale()};
}

// With a power of 2, a life of 0.5 gives 1 - 0.25 = 0.75 and a life of 0.1 gives 0.19. A power of
// 0 gives 0 throughout.
float LateFade(float life, int power) {
    const float age = 1 - std::clamp(life, 0.0f, 1.0f);
    float lost = 1;
    for (int i = 0; i < power; ++i) lost *= age;
    return 1 - lost;
}

Engine::Sprite WithMargin(Engine::Sprite sprite) {
    constexpr float Margin = 0.1f;
    constexpr float Growth = 1 + 2 * Margin;
    // The region runs from -0.1 to 1.1 of the picture and replaces the one set before. The size
    // grows by the same 1.2, so the visible part keeps its scale.
    sprite.Region = {-Margin, -Margin, Growth, Growth};
    sprite.Size *= Growth;
    return sprite;
}

void DrawSprite(Engine::Canvas& canvas, const Engine::Sprite& sprite, const Engine::Placement& place,
                const Engine::Look& look) {
    // Tests for exactly 0, since a negative alpha has a meaning of its own in `Materials::Hull`.
    if (!sprite || look.Tint.A == 0) return;
    // Width plus height exceeds half the diagonal, so the circle covers a centred sprite at any
    // rotation. Mirrored sprites have negative sizes, hence `abs`.
    const float reach = std::abs(sprite.Size.X * place.Size.X) + std::abs(sprite.Size.Y * place.Size.Y);
    if (canvas.Sees(place.Position, reach)) canvas.Draw(sprite, place, look);
}

void DrawRibbon(Engine::Canvas& canvas, const Engine::Sprite& picture, std::span<const RibbonPoint> points,
                const Engine::Look& look) {
    // The size is tested before `SeesAny`, which reads the first point.
    if (!picture || points.size() < 2 || !SeesAny(canvas, points)) return;

    // Half a texel from the picture's edges, so that the opposite edge doesn't bleed in.
    const float inset = 0.5f / static_cast<float>(picture.Texture->Height());
    // Kept between calls so that the corners' memory is reused.
    thread_local Engine::Shape shape;
    shape.Corners.clear();
    Vertex lastRight, lastLeft;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const auto& point = points[i];
        // The direction runs from the previous point to the next, so both quads at a bend share
        // the same two corners and leave no gap. The first and last points use themselves in place
        // of the missing neighbour.
        const auto along = points[std::min(i + 1, points.size() - 1)].Position - points[i > 0 ? i - 1 : 0].Position;
        const auto side = Normalized(Vector2{-along.Y, along.X}) * (point.Width / 2);
        const Vertex right{point.Position - side, {point.U, inset}, point.Tint};
        const Vertex left{point.Position + side, {point.U, 1 - inset}, point.Tint};
        if (i > 0) shape.Add(lastRight, right, left, lastLeft);
        lastRight = right;
        lastLeft = left;
    }
    shape.Texture = picture.Texture;
    canvas.Draw(shape, {}, look);
    // The shape outlives the call, and must not keep the texture alive with it.
    shape.Texture.reset();
}

void DrawBeam(Engine::Canvas& canvas, const Engine::Sprite& picture, const Beam& beam, const Engine::Look& look) {
    const auto at = [&](float distance) { return beam.Origin + beam.Heading * distance; };
    // The same colour at zero alpha, so the ends fade without changing hue.
    const auto clear = beam.Tint.WithAlpha(0);
    // A length of 10, a border of 1 and a cap of 0.25 put points at 0, 1, 9 and 10 with U at 0,
    // 0.25, 0.75 and 1. The middle stretches while the ends keep their length. The length must be
    // at least twice the border to keep the points in order.
    const RibbonPoint points[] = {{at(0), beam.Width, clear, 0},
                                  {at(beam.Border), beam.Width, beam.Tint, beam.Cap},
                                  {at(beam.Length - beam.Border), beam.Width, beam.Tint, 1 - beam.Cap},
                                  {at(beam.Length), beam.Width, clear, 1}};
    DrawRibbon(canvas, picture, points, look);
}

// With four segments, U goes 0, 1, 0, 1, 0. An even number makes the last corner match the first,
// so the picture closes without a seam.
Engine::Shape CreateRing(const Engine::Sprite& picture, float radius, float thickness, int segments) {
    Engine::Shape ring{picture.Texture};
    if (!picture) return ring;
    const float inset = 0.5f / static_cast<float>(picture.Texture->Height());
    const auto corner = [&](int index, bool isOuter) {
        const float angle = static_cast<float>(index) * 2 * std::numbers::pi_v<float> / static_cast<float>(segments);
        return Vertex{Vector2{std::cos(angle), std::sin(angle)} * (isOuter ? radius : radius - thickness),
                      {static_cast<float>(index % 2), isOuter ? 1 - inset : inset},
                      {}};
    };
    // The last segment asks for corner `segments`, which lies at a full turn, on top of corner 0.
    for (int i = 0; i < segments; ++i)
        ring.Add(corner(i, false), corner(i, true), corner(i + 1, true), corner(i + 1, false));
    return ring;
}

} // namespace Combat
