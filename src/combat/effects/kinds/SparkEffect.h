#pragma once

#include "combat/effects/Effect.h"
#include "common/math/PcgRandom.h"
#include "engine/graphics/Sprite.h"

namespace Combat {

class Artwork;

// A particle that flies out in a random direction and draws a streak behind it.
class SparkEffect final : public Effect {
public:
    struct Options {
        Engine::Sprite Picture;
        float Speed = 1; // Over its life it flies this many times its size.
        float SparkSize = 0.6f;
        float TurnRate = 0; // the degrees by which its way bends about the parent's origin
    };

    SparkEffect(Artwork& artwork, Options options);

    void Restart() override;

private:
    void OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const override;
    Vector2 Way(float age) const; // from its position, in the parent's frame

    Artwork& _artwork;
    Options _options;
    Common::PcgRandom _random;
    Vector2 _flight;
    float _spin = 0;
};

} // namespace Combat
