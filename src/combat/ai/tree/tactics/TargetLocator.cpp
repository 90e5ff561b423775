/*
 * Finds a ship's target, either an enemy or an ally in need of repair. The enemy searches only
 * build matching options and leave the choice to GetEnemy; the repair search walks the scene's
 * ships itself.
 */
#include "combat/ai/tree/tactics/TargetLocator.h"

#include "combat/ai/Helpers.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "combat/units/TargetSearch.h"

#include <limits>

namespace Combat::BehaviorTree::TargetLocator {
namespace {

constexpr float MaxArmorToRepair = 0.75f;

EnemyMatchingOptions OptionsFor(const Ship& ship, bool ignoreDrones, float maxRange) {
    auto options = ship.Is(UnitClass::Drone) ? EnemyMatchingOptions::EnemyForDrone(maxRange)
                                             : EnemyMatchingOptions::EnemyForShip(maxRange);
    options.IgnoreDrones = ignoreDrones;
    return options;
}

} // namespace

Ship* FindEnemy(const Ship& ship, bool ignoreDrones, float maxRange) {
    return GetEnemy(ship, OptionsFor(ship, ignoreDrones, maxRange));
}

Ship* FindEnemyNear(const Ship& ship, const Ship& mothership, bool ignoreDrones, float maxRange) {
    return GetEnemy(ship, &mothership, OptionsFor(ship, ignoreDrones, maxRange));
}

Ship* FindTargetForRepair(const Ship& ship, const Ship* mothership, float maxRange) {
    const Ship& source = mothership ? *mothership : ship;
    Ship* nearest = nullptr;
    float nearestDistance = std::numeric_limits<float>::max();
    for (const auto& other : ship.Scene().Ships()) {
        if (other.get() == &ship || other.get() == mothership) continue;
        if (!other->IsActive() || !other->Is(UnitClass::Ship) || !IsAlly(*other, ship)) continue;
        // Exactly 0.75 still qualifies, while 0.8 is passed over.
        if (other->Stats().Armor.Percentage() > MaxArmorToRepair) continue;
        // The limit is measured from the source, but the choice below goes by distance from the
        // ship itself. With a limit of 50, an ally 60 from the mother ship is skipped even when it
        // is 5 from the ship.
        if (maxRange > 0 && Helpers::Distance(source, *other) > maxRange) continue;

        const float distance = Distance(ship.Body().Position(), other->Body().Position());
        // On a tie the later ship wins.
        if (distance > nearestDistance) continue;
        nearest = other.get();
        nearestDistance = distance;
    }
    return nearest;
}

} // namespace Combat::BehaviorTree::TargetLocator
