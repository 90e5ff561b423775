#pragma once

#include "world/battle/fleets/Fleet.h"

namespace Player {
class PlayerFleet;
}
namespace Galaxy {
class Region;
}

// Composes the fleets of the galaxy. The same arguments always give the same fleet, and saved games rely on that, so
// the order of the draws must never change.
namespace Galaxy::Fleets {

using GameDatabase::Database;
using GameDatabase::Faction;

Fleet Common(int distance, int seed, const Database& database);

// A flagship and escorts of its faction. Where the database has no flagship to offer, the escorts come alone.
Fleet Boss(int distance, const Faction& faction, int seed, const Database& database);

Fleet FactionDefenders(const Region& region, int seed, const Database& database);
Fleet Capital(const Region& region, const Database& database); // the star base, then flagships and escorts
Fleet Ruins(int distance, int seed, const Database& database);
Fleet Xmas(int distance, int seed, const Database& database);
Fleet Arena(int distance, int seed, const Database& database);                            // one ship
Fleet Survival(int distance, const Faction& faction, int seed, const Database& database); // from small hulls to large
Fleet Tutorial(const Database& database);

// The ships of the hangar. With an empty hangar the mother ship itself has to fight.
Fleet Player(const ::Player::PlayerFleet& fleet, const Database& database);

} // namespace Galaxy::Fleets
