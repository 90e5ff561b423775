#pragma once

#include "combat/Forward.h"

// The searches by which a behaviour tree finds its main target. A range of 0 is no limit. Each answers null for none.
namespace Combat::BehaviorTree::TargetLocator {

// The range is measured from the ship, or from a drone's owner. Unlike a ship, a drone falls for decoys and camouflage.
Ship* FindEnemy(const Ship& ship, bool ignoreDrones, float maxRange);
Ship* FindEnemyNear(const Ship& ship, const Ship& mothership, bool ignoreDrones, float maxRange);

// The nearest allied ship that has lost a quarter of its armour, other than these two. The range is measured from the
// mother ship, or from the ship without one.
Ship* FindTargetForRepair(const Ship& ship, const Ship* mothership, float maxRange);

} // namespace Combat::BehaviorTree::TargetLocator
