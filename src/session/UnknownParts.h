#pragma once

#include "session/model/SaveGameData.h"

namespace GameDatabase {
class Database;
}

namespace Session {

// How much of the player's fleet and cargo the game's content doesn't know, as when a mod has lost a record. All of it
// stays in the saved game, and is there again as soon as the record is.
struct UnknownParts {
    UnknownParts(const Model::SaveGameData& game, const GameDatabase::Database& database);

    std::int64_t Ships = 0;
    std::int64_t Satellites = 0;
    std::int64_t Components = 0;
};

// Puts into the cargo what the content doesn't know on a ship, and what an unknown hull or satellite carries. Only its
// locked components stay with a hull.
void Unmount(Model::SaveGameData& game, const GameDatabase::Database& database);

} // namespace Session
