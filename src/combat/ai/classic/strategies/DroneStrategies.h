#pragma once

#include "combat/ai/classic/strategies/Strategy.h"

// The ways in which drones and clones fight. All of them vanish when their mother ship retreats.
namespace Combat::Classic {

Strategy AggressiveClone(const Ship& ship, const Ship& enemy);

// An improved drone also dodges and uses its devices.
Strategy AggressiveDrone(const Ship& ship, const Ship& enemy, float range, bool improvedAi); // within the bay's range
Strategy DefensiveDrone(const Ship& ship, const Ship& enemy, bool improvedAi); // from beside its mother ship

Strategy PassiveDrone(const Ship& ship); // It circles its mother ship and repairs it.

} // namespace Combat::Classic
