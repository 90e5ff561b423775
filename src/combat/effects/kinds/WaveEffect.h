#pragma once

#include "combat/effects/Effect.h"
#include "combat/views/drawing/Drawing.h"
#include "combat/views/drawing/Materials.h"

namespace Combat {

// A ring that grows as it fades. At the end of its life its radius is its size times the base size.
class WaveEffect final : public Effect {
public:
    // The thickness is a share of the radius.
    WaveEffect(const Engine::Sprite& picture, float thickness, float baseSize)
        : _ring(CreateRing(picture, 1, thickness, Segments)),
          _baseSize(baseSize) {}

private:
    static constexpr int Segments = 48;
    static constexpr float AlphaScale = 1.6f;

    void OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const override {
        const float radius = place.Size.X * (1 - Life) * _baseSize;
        if (Life > 0 && canvas.Sees(place.Position, radius)) {
            canvas.Draw(_ring, {place.Position, place.Rotation, radius},
                        {Faded(Color, AlphaScale * Life), Depth::Flashes, &Materials::Glow()});
        }
    }

    Engine::Shape _ring;
    float _baseSize;
};

} // namespace Combat
