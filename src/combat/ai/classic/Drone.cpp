#include "combat/ai/classic/Drone.h"

#include "combat/ai/classic/strategies/DroneStrategies.h"
#include "combat/ai/Helpers.h"
#include "combat/ships/Ship.h"
#include "combat/units/TargetSearch.h"
#include "constructor/stats/ShipSpecification.h"

namespace Combat::Classic {

Drone::Drone(Ship& ship, float range, Constructor::DroneBehaviour behaviour, bool improvedAi)
    : Minion(ship, /* isWatchful */ improvedAi),
      _range(range),
      _attackRange(Helpers::ShipMaxRange(ship) + range),
      _behaviour(behaviour),
      _improvedAi(improvedAi),
      _hasWeapons(!Helpers::Weapons(ship).empty()) {}

Ship* Drone::FindEnemy() const {
    return _hasWeapons ? GetEnemy(_ship, EnemyMatchingOptions::EnemyForDrone(_attackRange)) : nullptr;
}

bool Drone::IsOutOfRange(const Ship& enemy) const {
    const auto* owner = _ship.Owner();
    return owner && Distance(owner->Body().Position(), enemy.Body().Position()) > _attackRange;
}

Strategy Drone::CreateAttack(const Ship& enemy) const {
    return _behaviour == Constructor::DroneBehaviour::Aggressive ? AggressiveDrone(_ship, enemy, _range, _improvedAi)
                                                                 : DefensiveDrone(_ship, enemy, _improvedAi);
}

} // namespace Combat::Classic
