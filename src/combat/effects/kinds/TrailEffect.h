#pragma once

#include "combat/effects/Effect.h"
#include "combat/views/drawing/Drawing.h"
#include "combat/views/drawing/Trails.h"

namespace Combat {

// The trail of an engine, which widens toward its end. Its size is its width in the world, and its life the throttle.
class TrailEffect final : public Effect {
public:
    TrailEffect(Trails& trails, float duration, bool isBroken = false)
        : _emitter(trails, {.Duration = duration, .EndWidthFactor = 2, .LongestJump = 3, .IsBroken = isBroken}) {}

private:
    void OnUpdate(const Engine::Placement& place, float elapsedTime) override {
        constexpr float AlphaScale = 0.55f;
        _emitter.Update(place.Position, Size, Faded(Color, AlphaScale * Life), Life, elapsedTime);
    }

    TrailEmitter _emitter;
};

} // namespace Combat
