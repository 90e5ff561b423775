#pragma once

#include "constructor/ship/CommonShip.h"

namespace Constructor {

// Ships of a threat level, and those with parts that are not for players, stay with their owners.
bool IsAvailableForPlayer(const CommonShip& ship);

// Can the ship fight? It needs energy, and something to fight with that its energy can fire.
bool IsShipViable(const CommonShip& ship, const GameDatabase::ShipSettings& settings);

// Can the ship fly? It needs thrust, or a device that takes it elsewhere.
bool CanFly(const CommonShip& ship, const GameDatabase::ShipSettings& settings);

bool IsAllowedOnArena(const CommonShip& ship, const GameDatabase::ShipSettings& settings);

} // namespace Constructor
