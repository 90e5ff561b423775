#pragma once

#include "combat/effects/Effect.h"
#include "combat/views/drawing/Drawing.h"
#include "combat/views/drawing/Materials.h"

#include <algorithm>
#include <cmath>

namespace Combat {

// The shine of a ship's shield along the edge of its hull. `Restart` lights it up as a bubble, as a hit does.
class OutlineEffect final : public Effect {
public:
    OutlineEffect(const Engine::Sprite& hull, Engine::Sprite bubble)
        : _hull(WithMargin(hull)),
          _bubble(std::move(bubble)) {}

    void Restart() override { _flare = 1; }

private:
    void OnUpdate(const Engine::Placement&, float elapsedTime) override {
        constexpr float FlareTime = 0.45f;
        _flare = std::max(_flare - elapsedTime / FlareTime, 0.0f);
    }

    void OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const override {
        constexpr float Thickness = 0.1f;
        constexpr float Exponent = 0.33f; // The larger the ship, the closer its shield lies.
        const float growth = 1 + Thickness / std::pow(ParentScale(), Exponent);
        const float shine = std::max(Life, 0.0f) * (0.5f + 0.5f * _flare);
        DrawSprite(canvas, _hull, {place.Position, place.Rotation, place.Size.X * growth},
                   {Faded(Color, -shine), Depth::Ships, &Materials::Hull()});
        DrawSprite(canvas, _bubble, {place.Position, 0, place.Size.X * (1.5f - 0.08f * _flare)},
                   {Faded(Color, 0.75f * _flare * LateFade(Life, 4)), Depth::Shields, &Materials::Glow()});
    }

    Engine::Sprite _hull;
    Engine::Sprite _bubble;
    float _flare = 0;
};

} // namespace Combat
