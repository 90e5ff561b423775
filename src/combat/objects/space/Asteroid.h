#pragma once

#include "combat/units/Unit.h"

namespace Combat {

// A drifting rock that rams what it meets, and breaks when it has taken enough.
class Asteroid : public Unit {
public:
    Asteroid(Combat::Scene& scene, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view,
             float hitPoints, float damageMultiplier);

    void SetCombatMode(bool isOn); // It begins in combat mode. Out of it, its ramming does no damage.
    void Destroy() { Explode(); }

    void OnCollision(Impact& impact, Unit& other, const CollisionData&) override;

private:
    float _hitPoints;
    const float _damageMultiplier;
};

} // namespace Combat
