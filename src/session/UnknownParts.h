#pragma once

#include "session/model/SaveGameData.h"

namespace GameDatabase {
class Database;
}

namespace Session {

// How much of the player's fleet and cargo the game's content doesn't know, as when a mod has lost a record.
struct UnknownParts {
    UnknownParts(const Model::SaveGameData& game, const GameDatabase::Database& database);

    std::int64_t Ships = 0;
    std::int64_t Satellites = 0;
    std::int64_t Components = 0;
};

} // namespace Session
