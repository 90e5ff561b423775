#pragma once

#include "combat/ai/classic/Minion.h"
#include "combat/ai/classic/strategies/DroneStrategies.h"
#include "combat/ships/Ship.h"
#include "combat/units/TargetSearch.h"

namespace Combat::Classic {

// The pilot of a ship's copy. It hunts at any distance from the original.
class Clone : public Minion {
public:
    explicit Clone(Ship& ship) : Minion(ship, /* isWatchful */ false) {}

private:
    Ship* FindEnemy() const override { return GetEnemy(_ship, EnemyMatchingOptions::EnemyForDrone(0)); }
    Strategy CreateAttack(const Ship& enemy) const override { return AggressiveClone(_ship, enemy); }
};

} // namespace Combat::Classic
