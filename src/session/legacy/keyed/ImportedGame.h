#pragma once

#include "session/legacy/FirstModel.h"

#include <cstdint>

namespace Session::Legacy {

// The game that the keyed sections are read into, and what their readers need to know.
struct ImportedGame {
    ImportedGame(Model::SaveGameData& data, const GameDatabase::Database& database)
        : Data(data),
          Old(data),
          Database(database),
          Seed(data.Game.Seed) {}

    Model::SaveGameData& Data; // takes what is still kept in the same form
    FirstModel Old;            // takes the rest, and converts it when all sections are read
    const GameDatabase::Database& Database;
    std::int32_t Seed; // of the game section that was read last
};

} // namespace Session::Legacy
