#pragma once

#include "combat/ai/classic/policies/Policy.h"

namespace Combat::Classic {

// These five leave the ship alone once an earlier policy has set the thrust. The sign of a spin chooses the side on
// which the ship passes; at 0 it takes the side that it faces.
Action FollowAction(float distance);
Action EscapeAction(float distance); // out of the enemy's path
Action KeepDistanceAction(float min, float max, int spin);
Action FlyAroundAction(Vector2 position, float distance, int spin);
Action StayBehindAction(float min, float max, float deltaAngle);

Action DroneReturnAction(float distance); // circles the mother ship
Action AvoidObjectAction(Unit& unit, float distance);
Action AvoidThreatsAction();
Action WaitAction(); // faces the enemy
Action VanishAction();

} // namespace Combat::Classic
