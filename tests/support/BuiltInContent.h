#pragma once

#include "database/Database.h"
#include "database/records/All.h"
#include "support/ProjectFolder.h"

// The content that ships with the game, loaded once.
inline GameDatabase::Database& Content() {
    static GameDatabase::Database database(
        std::make_unique<GameDatabase::BuiltInSource>(ProjectFolder() + "/assets/Database"), "");
    static const bool isLoaded = (database.LoadDefault(), true);
    (void)isLoaded;
    return database;
}
