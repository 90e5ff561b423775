#pragma once

#include "combat/ai/classic/strategies/Strategy.h"
#include "database/Enums.h"

#include <vector>

// What strategies are put together from. Each rule appends the policies for one concern, mostly one for each weapon or
// device that fits. The level is the pilot's, from 0 for a poor one to 100 and more.
namespace Combat::Classic {

// The usual test for energy: a pilot that is down to a tenth waits until it has nine tenths.
Condition Recharged(const Strategy& strategy);
int FindLastDevice(const Ship& ship, GameDatabase::DeviceClass deviceClass); // its index, or -1

void AttackIfInRange(Strategy& strategy, const Ship& ship, int level);
void AttackIfTooClose(Strategy& strategy, const Ship& ship, float minDistance, int level);
void DroneRepair(Strategy& strategy, const Ship& ship);

inline void AvoidPlanets(Strategy&) {} // Ships fly over planets, so this takes no policy.
void AvoidThreats(Strategy& strategy);
void UseDefenseSystems(Strategy& strategy, const Ship& ship, int level);
void UseDroneDefenseSystems(Strategy& strategy, const Ship& ship);

void UseAccelerators(Strategy& strategy, const Ship& ship); // for the thrust of the policies before it
void LaunchDrones(Strategy& strategy, const Ship& ship);    // and clones
void Kamikaze(Strategy& strategy, const Ship& ship, const Ship& enemy);
void UseDevices(Strategy& strategy, const Ship& ship, const Ship& enemy, int level);

} // namespace Combat::Classic
