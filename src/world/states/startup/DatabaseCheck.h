#pragma once

namespace GameDatabase {
class Database;
}

namespace Game {

// Tells the makers of a mod what doesn't work in it: ships that can't fight, satellites whose parts don't fit,
// technologies that need something unknown. Nothing is changed.
void CheckDatabase(const GameDatabase::Database& database);

} // namespace Game
