#pragma once

#include "database/Database.h"
#include "database/records/All.h"

// The content that ships with the game, loaded once.
inline GameDatabase::Database& Content() {
    static GameDatabase::Database database(
        std::make_unique<GameDatabase::BuiltInSource>(PROJECT_FOLDER "/assets/Database"), "");
    static const bool isLoaded = (database.LoadDefault(), true);
    (void)isLoaded;
    return database;
}
