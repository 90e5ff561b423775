#pragma once

#include "combat/effects/Effect.h"
#include "combat/views/drawing/Drawing.h"
#include "combat/views/drawing/Materials.h"

#include <algorithm>
#include <cmath>

namespace Combat {

// A line of light along the edge of a hull, which is brighter the more is left of the ship's shield. `Restart` lights
// the shield up as a bubble, as a hit does.
class OutlineEffect final : public Effect {
public:
    enum class Kind {
        Shield, // Without a shield there is no line.
        Whole,  // These two are always there, and show whose the ship is.
        Broken,
    };

    OutlineEffect(const Engine::Sprite& hull, Engine::Sprite bubble, Kind kind = Kind::Shield)
        : _hull(WithMargin(hull)),
          _bubble(std::move(bubble)),
          _kind(kind) {}

    void Restart() override { _flare = 1; }

private:
    static constexpr float LeastShine = 0.7f;

    void OnUpdate(const Engine::Placement&, float elapsedTime) override {
        constexpr float FlareTime = 0.45f;
        _flare = std::max(_flare - elapsedTime / FlareTime, 0.0f);
    }

    void OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const override {
        constexpr float Thickness = 0.1f;
        constexpr float Exponent = 0.33f; // The larger the ship, the closer its shield lies.
        const float growth = 1 + Thickness / std::pow(ParentScale(), Exponent);
        const float least = _kind == Kind::Shield ? 0 : LeastShine;
        const float calm = _kind == Kind::Shield ? 0.5f : 0.8f;
        const float shine = std::lerp(least, 1.0f, std::max(Life, 0.0f)) * std::lerp(calm, 1.0f, _flare);
        DrawSprite(
            canvas, _hull, {place.Position, place.Rotation, place.Size.X * growth},
            {Color.WithAlpha(-Color.A * shine - (_kind == Kind::Broken ? 1 : 0)), Depth::Ships, &Materials::Hull()});
        DrawSprite(canvas, _bubble, {place.Position, 0, place.Size.X * (1.5f - 0.08f * _flare)},
                   {Faded(Color, 0.75f * _flare * LateFade(Life, 4)), Depth::Shields, &Materials::Glow()});
    }

    Engine::Sprite _hull;
    Engine::Sprite _bubble;
    Kind _kind;
    float _flare = 0;
};

} // namespace Combat
