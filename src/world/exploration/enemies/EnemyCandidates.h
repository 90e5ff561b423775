#pragma once

#include "common/math/Random.h"
#include "database/records/Forward.h"

#include <array>
#include <vector>

namespace GameDatabase {
class Database;
}

namespace Galaxy {

class Planet;

// The builds that may live on a planet, in four ranks. The higher the planet's level, the likelier the large ones.
// The next rank that has any builds stands in for an empty one; a pick is null only if all are empty.
class EnemyCandidates {
public:
    EnemyCandidates(const Planet& planet, const GameDatabase::Database& database);

    const GameDatabase::ShipBuild* PickRoamingShip(Common::Random& random) const;
    const GameDatabase::ShipBuild* PickHiveGuardian(Common::Random& random) const;

private:
    enum Rank { Drones, SmallShips, BigShips, CapitalShips, RankCount };

    int DrawStrength(Common::Random& random) const; // 0 to 140, mostly low
    const GameDatabase::ShipBuild* Pick(Rank rank, Common::Random& random) const;

    int _level;
    std::array<std::vector<const GameDatabase::ShipBuild*>, RankCount> _builds;
};

} // namespace Galaxy
