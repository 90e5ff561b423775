#pragma once

#include "combat/effects/Effect.h"
#include "combat/views/Artwork.h"
#include "combat/views/drawing/Drawing.h"
#include "combat/views/drawing/Materials.h"

#include <cmath>

namespace Combat {

// The flame of an engine. Its life is the throttle; without any, a short one still ends the nozzle's light softly.
class FlickerEffect final : public Effect {
public:
    explicit FlickerEffect(Artwork& artwork)
        : _glow(artwork[Art::Glow]),
          _flame(artwork[Art::Flame]),
          _phase(artwork.NewRandom().NextFloat() * 100) {
        _flame.Pivot.X = 0.9f;
    }

private:
    void OnUpdate(const Engine::Placement&, float elapsedTime) override {
        constexpr float FlickerRate = 37; // radians a second
        _phase += elapsedTime * FlickerRate;
    }

    void OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const override {
        const float size = place.Size.X;
        const float flicker = 1 + 0.09f * std::sin(_phase) + 0.06f * std::sin(_phase * 2.3f);
        DrawSprite(canvas, _glow, {place.Position, 0, size * (0.9f + Life * flicker)},
                   {Faded(Color, 0.4f + 0.3f * Life), Depth::Shields, &Engine::Material::Light()});
        constexpr float LeastFlame = 0.3f;
        const float burning = std::max(Life, LeastFlame);
        DrawSprite(canvas, _flame, {place.Position, place.Rotation, {size * 2.4f * burning * flicker, size * 1.7f}},
                   {Faded(Color, LateFade(burning)), Depth::Trails, &Materials::Glow()});
    }

    Engine::Sprite _glow;
    Engine::Sprite _flame;
    float _phase;
};

} // namespace Combat
