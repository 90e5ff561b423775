#pragma once

#include "combat/ai/classic/policies/Policy.h"

#include <vector>

// The tests of policies. Distances are gaps between edges; energy and armour are fractions from 0 to 1.
namespace Combat::Classic {

Condition AlwaysTrue();
Condition Not(Condition condition);
// These stop at the first member that decides.
Condition All(std::vector<Condition> conditions);
Condition Any(std::vector<Condition> conditions);
Condition AnyNot(std::vector<Condition> conditions);
Condition None(std::vector<Condition> conditions);

Condition IsFlagSet(State<bool> flag);
Condition IsFlagNotSet(State<bool> flag);
Condition LessTimePassed(State<float> startTime, float interval);
Condition MoreTimePassed(State<float> startTime, float interval);

// A poor pilot pays attention only during the first part of every five seconds.
Condition Awake(int wakeTimePercentage);
Condition HasThreats(float timeToHit);
Condition HasEnergy(float fraction); // more than this is still unused
// It fails from the moment the energy is down to `min` until it is back at `max`, and keeps the flag set in that time.
Condition EnergyRecharged(float min, float max, State<bool> isRecharging);
Condition HitPointsBetween(float min, float max);

// These need an enemy.
Condition DistanceBetween(float min, float max); // `max` is excluded
Condition IsEnemyHostile();
Condition CanCatch();
Condition EnemyHasEnergy(float fraction);

// The first two measure from the mother ship, and fail without one that is active.
Condition DroneOutOfRange(float range);
Condition DroneTargetOutOfRange(float range);
Condition MothershipRetreated(); // One that was destroyed has not.

} // namespace Combat::Classic
