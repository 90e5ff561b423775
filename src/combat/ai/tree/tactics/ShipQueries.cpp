/*
 * Answers how nimbly a ship moves and how far its weapons reach, and remembers the reach of one
 * target so that its systems aren't walked on every call.
 */
#include "combat/ai/tree/tactics/ShipQueries.h"

#include "combat/ships/Ship.h"
#include "combat/weapons/Weapon.h"
#include "constructor/stats/ShipSpecification.h"
#include "database/records/Ships.h"

#include <algorithm>

namespace Combat::BehaviorTree {

float Mobility(const Ship& ship) {
    const auto& stats = ship.Specification().Stats;
    if (stats.ShipModel().ShipType == GameDatabase::ShipType::Starbase) return 0;
    return std::min(stats.EnginePower(), stats.TurnRate());
}

AttackRange CalculateAttackRange(const Ship& ship) {
    AttackRange range;
    for (int i = 0; i < ship.Systems().Count(); ++i) {
        const auto* weapon = ship.Systems().As<Weapon>(i);
        if (weapon && weapon->Info().Capability() != WeaponCapability::None) range.Add(weapon->Info().Range());
    }
    return range;
}

bool MeasuredTarget::Follow(const std::shared_ptr<Ship>& target) {
    // An inactive newcomer is stored as null, so it still differs on the next call and is measured
    // once it becomes active. The old radius stays meanwhile.
    if (target != _target) {
        _target = IsActive(target) ? target : nullptr;
        if (_target) _attackRadius = CalculateAttackRange(*_target).Max;
    }
    return _target != nullptr;
}

} // namespace Combat::BehaviorTree
