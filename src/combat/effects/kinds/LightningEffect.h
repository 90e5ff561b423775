#pragma once

#include "combat/effects/Effect.h"
#include "combat/motion/Angles.h"
#include "combat/views/drawing/Bolt.h"

namespace Combat {

// A bolt of lightning from the effect's position.
class LightningEffect final : public Effect {
public:
    enum class Kind {
        Aimed,    // It follows the effect's rotation, is as long as its size, and fades.
        Strike,   // It has a random direction, is half as long, and fades.
        Crackling // It is half as long too, and jumps about without fading.
    };

    // The thickness is in world units.
    LightningEffect(Kind kind, Engine::Sprite picture, float thickness, Common::PcgRandom random)
        : _kind(kind),
          _picture(std::move(picture)),
          _thickness(thickness),
          _random(random) {
        Restart();
    }

    void Restart() override {
        _random = Common::PcgRandom(_random.Next());
        if (_kind != Kind::Aimed) _direction = _random.NextFloat() * 360;
    }

private:
    void OnUpdate(const Engine::Placement&, float elapsedTime) override {
        constexpr float JumpInterval = 0.04f;
        _sinceJump += elapsedTime;
        if (_kind != Kind::Crackling || _sinceJump < JumpInterval) return;
        _sinceJump = 0;
        Restart();
    }

    void OnDraw(Engine::Canvas& canvas, const Engine::Placement& place) const override {
        const Beam beam{.Origin = place.Position,
                        .Heading = Direction(place.Rotation + _direction),
                        .Length = place.Size.X * (_kind == Kind::Aimed ? 1 : 0.5f),
                        .Width = _thickness,
                        .Tint = Faded(Color, _kind == Kind::Crackling ? 1 : LateFade(Life))};
        DrawBolt(canvas, _picture, beam, _random, Depth::Flashes);
    }

    Kind _kind;
    Engine::Sprite _picture;
    float _thickness;
    Common::PcgRandom _random;
    float _direction = 0;
    float _sinceJump = 0;
};

} // namespace Combat
