#pragma once

#include "combat/Forward.h"

// Which units a pilot should dodge, and which it should steer around.
namespace Combat::ThreatAnalyzer {

// Anything hostile that is neither a ship nor loot, nor lies below the ships. A rock is hostile to everybody.
bool IsThreat(const Ship& ship, const Unit& unit);

// What the ship is touching or about to touch and can't push away.
bool IsObstacle(const Ship& ship, const Unit& unit);

// These two judge the kind and the weight of the unit, wherever it is. A ship rams its enemies instead.
bool CanBeObstacle(const Unit& ship, const Unit& unit);
bool CanBeObstacleForDrone(const Unit& drone, const Unit& unit);

} // namespace Combat::ThreatAnalyzer
