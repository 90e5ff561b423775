#pragma once

#include "combat/effects/Effect.h"
#include "combat/views/drawing/Drawing.h"
#include "combat/views/drawing/Materials.h"

#include <algorithm>

namespace Combat {

// A burnt hull that glows at first, and slows down as it fades.
class WreckEffect final : public Effect {
public:
    explicit WreckEffect(Engine::Sprite hull) : _hull(std::move(hull)) {}

private:
    float Mobility() const override { return Life; }

    void OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const override {
        constexpr float CoolingShare = 0.15f; // of its life
        const float heat = std::max(1 - (1 - Life) / CoolingShare, 0.0f);
        DrawSprite(canvas, _hull, place,
                   {Color.WithAlpha(Color.A * LateFade(Life, 5) + heat * heat), Depth::Wrecks, &Materials::Wreck()});
    }

    Engine::Sprite _hull;
};

} // namespace Combat
