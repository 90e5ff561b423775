#pragma once

#include "combat/effects/Effect.h"
#include "combat/views/drawing/Drawing.h"
#include "combat/views/drawing/Materials.h"

namespace Combat {

// The shadow of a hull on a planet's ground. It keeps its distance however the ship turns. High above the clouds of a
// gas giant it falls farther away and is softer.
class ShadowEffect final : public Effect {
public:
    ShadowEffect(const Engine::Sprite& hull, bool isHigh) : _hull(WithMargin(hull)), _isHigh(isHigh) {}

private:
    void OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const override {
        constexpr Vector2 Offset{0.75f, -1.1f}; // in metres
        constexpr float Scale = 0.85f, HighFactor = 2.4f;
        const float height = _isHigh ? HighFactor : 1;
        DrawSprite(canvas, _hull, {place.Position + Offset * height, place.Rotation, place.Size.X * Scale},
                   {{0, 0, 0, Color.A * (_isHigh ? 0.4f : 0.65f)},
                    Depth::Shadows,
                    &(_isHigh ? Materials::SoftShadow() : Materials::Shadow())});
    }

    Engine::Sprite _hull;
    bool _isHigh;
};

} // namespace Combat
