#pragma once

#include "combat/bullets/Bullet.h"

#include <algorithm>

namespace Combat {

// Grows a bullet from nothing to its radius, and shrinks it as its life runs out.
class AuraController final : public MotionController {
public:
    AuraController(Bullet& bullet, float radius, float growTime)
        : _bullet(bullet),
          _radius(radius),
          _growTime(growTime) {
        bullet.Body().SetSize(0);
    }

    void UpdatePhysics(float elapsedTime) override {
        const float grown = _growTime > 0 ? std::min(_power + elapsedTime / _growTime, 1.0f) : 1;
        _power = std::min(_bullet.Lifetime().Value(), grown);
        _bullet.Body().SetSize(_power * 2 * _radius);
    }

private:
    Bullet& _bullet;
    const float _radius;
    const float _growTime;
    float _power = 0;
};

} // namespace Combat
