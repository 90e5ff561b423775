#pragma once

#include "combat/collision/Impact.h"

namespace Combat {

// What a hit does to a unit that has no hit points.

// The repair that the unit has siphoned goes to its owner.
void PassOnRepair(const Unit& unit, const Impact& impact);

// The unit is pushed, and never destroyed.
CollisionEffect DefaultDamageHandler(Unit& unit, const Impact& impact, bool canRepair);

} // namespace Combat
