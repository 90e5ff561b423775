/*
 * Handles hits on units without hit points by applying only pushes and siphoned repair.
 */
#include "combat/collision/DamageHandlers.h"

#include "combat/ships/Ship.h"

namespace Combat {

void PassOnRepair(const Unit& unit, const Impact& impact) {
    // The new impact holds repair alone, so no push reaches the owner.
    if (impact.Repair > 0 && IsActive(unit.Owner())) unit.Owner()->Affect({.Repair = impact.Repair}, nullptr);
}

CollisionEffect DefaultDamageHandler(Unit& unit, const Impact& impact, bool canRepair) {
    impact.ApplyImpulse(unit.Body());
    if (canRepair) PassOnRepair(unit, impact);
    return CollisionEffect::None;
}

} // namespace Combat
