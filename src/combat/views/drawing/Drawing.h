#pragma once

#include "combat/Forward.h"
#include "combat/views/drawing/Depth.h"
#include "engine/graphics/Canvas.h"

#include <span>

// What views and effects draw with. Each function skips what is off the screen, invisible or without a picture.
namespace Combat {

// Where a body stands in this frame.
Engine::Placement PlaceOf(const Body& body);

// It stays near 1 for long and falls to 0 at the end of a life, the later the higher the power.
float LateFade(float life, int power = 2);

inline Common::Color Faded(Common::Color color, float opacity) {
    return color.WithAlpha(color.A * opacity);
}

// The same picture at the same size with empty room around it, for materials that blur.
Engine::Sprite WithMargin(Engine::Sprite sprite);

void DrawSprite(Engine::Canvas& canvas, const Engine::Sprite& sprite, const Engine::Placement& place,
                const Engine::Look& look);

struct RibbonPoint {
    Vector2 Position; // in the world
    float Width = 1;
    Common::Color Tint;
    float U = 0.5f; // where along the picture it lies
};

// A band through the points, with the picture's height across it.
void DrawRibbon(Engine::Canvas& canvas, const Engine::Sprite& picture, std::span<const RibbonPoint> points,
                const Engine::Look& look);

// A straight beam. Its ends are `Border` long, and take the share `Cap` of the picture each.
struct Beam {
    Vector2 Origin;
    Vector2 Heading;
    float Length = 0;
    float Width = 1;
    float Border = 0;
    float Cap = 0;
    Common::Color Tint;
};
void DrawBeam(Engine::Canvas& canvas, const Engine::Sprite& picture, const Beam& beam, const Engine::Look& look);

// A ring around the origin, with the top of its picture outside. The picture runs to and fro, once in each segment.
Engine::Shape CreateRing(const Engine::Sprite& picture, float radius, float thickness, int segments);

} // namespace Combat
