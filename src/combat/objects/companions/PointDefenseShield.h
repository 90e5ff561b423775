#pragma once

#include "combat/objects/companions/AuxiliaryUnit.h"

namespace Combat {

// The field around a ship in which its point defence strikes. It pays for each strike, and pauses after it.
class PointDefenseShield : public AuxiliaryUnit {
public:
    PointDefenseShield(Ship& owner, std::shared_ptr<Combat::Body> body, float radius, float energyConsumption,
                       float cooldown);

    void OnCollision(Impact& impact, Unit& other, const CollisionData&) override;

private:
    void OnUpdatePhysics(float elapsedTime) override;

    const float _energyConsumption;
    const float _cooldown;
    float _timeFromLastUse = 0;
};

} // namespace Combat
