#pragma once

#include "combat/effects/Effect.h"
#include "combat/views/drawing/Drawing.h"
#include "combat/views/drawing/Materials.h"

namespace Combat {

// The shadow of a hull on a planet's ground. It keeps its distance however the ship turns.
class ShadowEffect final : public Effect {
public:
    explicit ShadowEffect(const Engine::Sprite& hull) : _hull(WithMargin(hull)) {}

private:
    void OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const override {
        constexpr Vector2 Offset{0.6f, -0.75f};
        constexpr float Scale = 0.9f;
        DrawSprite(canvas, _hull, {place.Position + Offset, place.Rotation, place.Size.X * Scale},
                   {{0, 0, 0, Color.A / 2}, Depth::Shadows, &Materials::Shadow()});
    }

    Engine::Sprite _hull;
};

} // namespace Combat
