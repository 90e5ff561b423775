#pragma once

#include "constructor/Ship.h"

namespace Constructor {

// Ships of a threat level, and those with parts that are not for players, stay with their owners.
bool IsAvailableForPlayer(const Ship& ship);

// Can the ship fight? It needs energy, and something to fight with that its energy can fire.
bool IsShipViable(const Ship& ship, const GameDatabase::ShipSettings& settings);

bool IsAllowedOnArena(const Ship& ship, const GameDatabase::ShipSettings& settings);

} // namespace Constructor
