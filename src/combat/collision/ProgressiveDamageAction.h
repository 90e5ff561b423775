/*
 * Deals damage over time that rises in a straight line to full strength, using a timer that each
 * report of a lasting contact advances.
 */
#pragma once

#include "combat/collision/CollisionActions.h"

namespace Combat {

// A collision action whose damage grows from nothing while the contact lasts. It acts only over time.
class ProgressiveDamageAction {
public:
    ProgressiveDamageAction(DamageType type, float damagePerSecond, float growTime, BulletImpactType impactType)
        : _type(type),
          _damagePerSecond(damagePerSecond),
          _growTime(growTime),
          _impactType(impactType) {}

    // With a grow time of 2, the level after 0.5 s is 0.25. A grow time of 0 gives 1 without
    // dividing.
    float PowerLevel() const { return _elapsedTime < _growTime ? _elapsedTime / _growTime : 1; }

    void operator()(Collision& collision) {
        if (_impactType != BulletImpactType::DamageOverTime) return;
        // A new contact restarts the growth and does no damage itself.
        if (collision.Data.IsNew) {
            _elapsedTime = 0;
            return;
        }
        _elapsedTime += collision.Data.TimeInterval;
        collision.TargetImpact.AddDamage(_type, _damagePerSecond * collision.Data.TimeInterval * PowerLevel());
    }

private:
    DamageType _type;
    float _damagePerSecond;
    float _growTime;
    BulletImpactType _impactType;
    float _elapsedTime = 0;
};

} // namespace Combat
