#pragma once

#include "database/records/Forward.h"
#include "world/player/fleet/ShipSquad.h"

#include <span>
#include <vector>

namespace GameDatabase {
class Database;
}

namespace Galaxy {

// One side of a battle before it begins. `Fleets.h` composes the fleets that wait at the stars.
//
//     Fleet duel{{ship}, aiLevel};
struct Fleet {
    static constexpr int BestAiLevel = 100;

    std::vector<Player::SharedShip> Ships;
    int AiLevel = 0; // Below 0 nobody steers the ships.

    float Power() const; // for estimates of the threat
};

using ShipBuilds = std::span<const GameDatabase::ShipBuild* const>;

// Enemies as strong as they are at that distance from home. A negative AI level stands for that of the distance.
Fleet CommonFleet(const GameDatabase::Database& database, ShipBuilds builds, int distance, int seed, int aiLevel = -1);

// Ships as they are at the home star, for quick battles. The AI level is taken as it is.
Fleet TestFleet(const GameDatabase::Database& database, ShipBuilds builds, int aiLevel);

// Each ship is one level above the one before.
Fleet SurvivalFleet(const GameDatabase::Database& database, ShipBuilds builds, int level, int seed);

// Copies of the ships, without experience and with their strength multiplied.
Fleet ArenaFleet(std::span<const Player::SharedShip> ships, float powerMultiplier);

} // namespace Galaxy
