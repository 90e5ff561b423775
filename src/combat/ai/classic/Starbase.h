#pragma once

#include "combat/ai/classic/strategies/Strategy.h"
#include "combat/ai/Controller.h"
#include "combat/ai/ShipControls.h"
#include "combat/ai/TargetList.h"

namespace Combat::Classic {

// The gunner of a star base or a turret. It has no main enemy, and fires at all that are near. Out of combat it only
// launches its drones.
class Starbase : public Controller {
public:
    Starbase(Ship& ship, bool combatMode);
    void Update(float deltaTime, const AiOptions&) override;

private:
    void AddWeaponPolicies(const Condition& recharged);

    Strategy _strategy;
    TargetList _targets;
    ShipControls _controls;
    float _currentTime = 0;
};

} // namespace Combat::Classic
