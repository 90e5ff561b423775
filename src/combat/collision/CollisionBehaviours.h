#pragma once

#include "combat/collision/Collision.h"

// What units other than shots do to those they touch.
namespace Combat {

// Ramming: an enemy takes damage by the speed and by the lighter weight of the two.
CollisionBehaviour DefaultCollisionBehaviour(float rammingDamageMultiplier);

// The player's own ship activates the station, and is drawn to a stop while its engine idles.
CollisionBehaviour DockingStationCollisionBehaviour();

// It destroys shots and pushes everything away, the heavy harder.
CollisionBehaviour GravityBombCollisionBehaviour(float power);

// The player's ship, shield or tail activates the loot.
CollisionBehaviour LootCollisionBehaviour();

} // namespace Combat
