#include "world/exploration/enemies/EnemyCandidates.h"

#include "constructor/Distance.h"
#include "database/records/Builds.h"
#include "database/records/Factions.h"
#include "database/records/Ships.h"
#include "database/ShipBuildQuery.h"
#include "world/galaxy/Planet.h"

#include <algorithm>

using GameDatabase::Faction;
using GameDatabase::ShipBuild;
using GameDatabase::ShipBuildQuery;
using GameDatabase::ShipRarity;
using GameDatabase::SizeClass;

namespace Galaxy {
namespace {

bool SuitsFaction(const Faction& faction, const Planet& planet) {
    if (planet.Type == PlanetType::Infected || &faction == &Faction::Empty()) return true;
    if (planet.Faction != &Faction::Empty()) return &faction == planet.Faction;
    return !faction.NoWanderingShips && faction.WanderingShipsRange.Contains(planet.Level);
}

bool SuitsLevel(const ShipBuild& build, int level) {
    return build.DifficultyClass >= Constructor::Distance::MinShipClass(level) &&
           build.DifficultyClass <= Constructor::Distance::MaxShipClass(level);
}

bool IsOrdinary(const ShipBuild& build) {
    return build.Ship->ShipRarity == ShipRarity::Normal || build.Ship->ShipRarity == ShipRarity::Rare;
}

} // namespace

EnemyCandidates::EnemyCandidates(const Planet& planet, const GameDatabase::Database& database) : _level(planet.Level) {
    const auto survives = [&](const ShipBuild& build) {
        return planet.Type != PlanetType::Infected || build.Ship->Features.Regeneration;
    };
    const auto belongs = [&](const ShipBuild& build) {
        return SuitsFaction(*build.Ship->Faction, planet) && SuitsLevel(build, planet.Level) && survives(build);
    };
    const auto enemies = ShipBuildQuery::EnemyShips(database);
    const auto ofSize = [&](SizeClass min, SizeClass max) {
        return enemies.WithSizeClass(min, max).Where(IsOrdinary).TryApplyFilter(belongs).All();
    };

    _builds[Drones] = ShipBuildQuery::Drones(database).TryApplyFilter(survives).All();
    _builds[SmallShips] = ofSize(SizeClass::Frigate, SizeClass::Destroyer);
    _builds[BigShips] = ofSize(SizeClass::Cruiser, SizeClass::Battleship);
    _builds[CapitalShips] = enemies.Flagships().TryApplyFilter(belongs).All();
}

const ShipBuild* EnemyCandidates::PickRoamingShip(Common::Random& random) const {
    const int strength = DrawStrength(random);
    if (strength < 50) return Pick(Drones, random);
    if (strength < 90) return Pick(SmallShips, random);
    return Pick(strength < 100 ? BigShips : CapitalShips, random);
}

const ShipBuild* EnemyCandidates::PickHiveGuardian(Common::Random& random) const {
    const int strength = DrawStrength(random);
    return Pick(strength < 50 ? SmallShips : BigShips, random);
}

int EnemyCandidates::DrawStrength(Common::Random& random) const {
    return random.Next2(std::min(_level / 2, 80) + 60);
}

const ShipBuild* EnemyCandidates::Pick(Rank rank, Common::Random& random) const {
    for (int step = 0; step < RankCount; ++step)
        if (const auto* build = Common::RandomElement(_builds[(rank + step) % RankCount], random)) return build;
    return nullptr;
}

} // namespace Galaxy
