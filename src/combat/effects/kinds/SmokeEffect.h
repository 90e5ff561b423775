#pragma once

#include "combat/effects/Effect.h"
#include "combat/views/drawing/Drawing.h"
#include "common/math/PcgRandom.h"

namespace Combat {

// Puffs of smoke, each shifted, turned, sized and tinted a little differently.
class SmokeEffect final : public Effect {
public:
    struct Options {
        Engine::Sprite Picture;
        const Engine::Material* Material = nullptr;
        int Puffs = 1;
        float RandomFactor = 1;
        float AlphaScale = 1;
        bool FadesIn = true; // It is densest in the middle of its life, not at the start.
    };

    SmokeEffect(Options options, Common::PcgRandom random) : _options(std::move(options)), _random(random) {}

    void Restart() override { _random = Common::PcgRandom(_random.Next()); }

private:
    void OnUpdate(const Engine::Placement&, float elapsedTime) override { _time += elapsedTime; }
    void OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const override;

    Options _options;
    Common::PcgRandom _random; // Each frame draws the same puffs from a copy.
    float _time = 0;
};

} // namespace Combat
