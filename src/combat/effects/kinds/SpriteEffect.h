#pragma once

#include "combat/effects/Effect.h"
#include "combat/views/drawing/Drawing.h"

namespace Combat {

// One picture that fades with its life: a flash, an orb, a web.
class SpriteEffect final : public Effect {
public:
    struct Options {
        Engine::Sprite Picture;
        const Engine::Material* Material = nullptr;
        bool LifeAffectsOpacity = true;
        int FramesPerSide = 1; // With more, the picture is a sheet of frames that play over the life, row by row.
    };

    explicit SpriteEffect(Options options) : _options(std::move(options)) {}

private:
    void OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const override;
    void DrawFrames(Engine::Canvas& canvas, const Engine::Placement& place) const;

    Options _options;
};

} // namespace Combat
