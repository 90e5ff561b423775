#pragma once

#include "combat/effects/Effect.h"
#include "combat/motion/Angles.h"
#include "combat/views/drawing/Drawing.h"
#include "combat/views/drawing/Materials.h"

namespace Combat {

// A thin straight beam that is as long as its size, such as that of a repair bot.
class LaserEffect final : public Effect {
public:
    explicit LaserEffect(Engine::Sprite picture) : _picture(std::move(picture)) {}

private:
    void OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const override {
        constexpr float Thickness = 0.4f;
        constexpr float BorderSize = 0.2f;
        if (Size < 2 * BorderSize) return;
        const Beam beam{place.Position, Direction(place.Rotation), place.Size.X, Thickness, BorderSize * ParentScale(),
                        BorderSize,     Faded(Color, Life)};
        DrawBeam(canvas, _picture, beam, {{}, Depth::Shots, &Materials::Glow()});
    }

    Engine::Sprite _picture;
};

} // namespace Combat
