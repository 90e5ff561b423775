#include "world/battle/fleets/Fleets.h"

#include "constructor/Distance.h"
#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/LegacyNames.h"
#include "database/records/Builds.h"
#include "database/records/Factions.h"
#include "database/records/Settings.h"
#include "database/ShipBuildQuery.h"
#include "world/galaxy/regions/Region.h"
#include "world/player/fleet/PlayerFleet.h"

#include <algorithm>
#include <string_view>

namespace Galaxy::Fleets {
namespace {

using ::Common::Random;
using Constructor::Distance::FleetSize;
using GameDatabase::DifficultyClass;
using GameDatabase::GalaxySettings;
using GameDatabase::ShipBuild;
using GameDatabase::ShipBuildQuery;
using Filter = ShipBuildQuery::FilterMode;

constexpr int XmasLeaderId = 232;
constexpr int LastDistanceOfWeakBosses = 50;
constexpr int LastDistanceOfWeakStarbases = 39;
constexpr int DefenseForStrongFlagships = 200;
constexpr int DefensePerFlagship = 100;
constexpr int DefensePerEscort = 25;
constexpr int SurvivalStrangers = 10;
constexpr int SurvivalNatives = 90;
constexpr int SurvivalSizeJitter = 20; // in cells

const ShipBuild* FindBuild(std::string_view name, const Database& database) {
    return database.Find<ShipBuild>(GameDatabase::LegacyShipBuildNames.GetId(name));
}

ShipBuildQuery Escorts(const Faction& faction, int distance, const Database& database) {
    return ShipBuildQuery::EnemyShips(database).CommonAndRare().BelongToFaction(faction).FilterByStarDistance(
        distance, Filter::SizeAndDifficulty);
}

ShipBuildQuery Flagships(DifficultyClass hardest, const Database& database) {
    return ShipBuildQuery::EnemyShips(database).Flagships().WithDifficulty(DifficultyClass::Class1, hardest);
}

// The fleet's own seed is drawn before the query draws its samples and its order.
Fleet Launch(const ShipBuildQuery& builds, int distance, Random& random, const Database& database) {
    const int seed = random.Next();
    return CommonFleet(database, builds.All(), distance, seed);
}

} // namespace

Fleet Common(int distance, int seed, const Database& database) {
    Random random(seed);
    const int size = FleetSize(distance, random);
    const auto ships = ShipBuildQuery::EnemyShips(database).Common().FilterByStarDistance(distance, Filter::All);
    return Launch(ships.SelectRandom(size, random).Shuffle(random), distance, random, database);
}

Fleet Boss(int distance, const Faction& faction, int seed, const Database& database) {
    Random random(seed);
    const int size = FleetSize(distance, random);
    const auto flagships =
        Flagships(distance <= LastDistanceOfWeakBosses ? DifficultyClass::Class1 : DifficultyClass::Class2, database);

    const auto* leader = &faction == &Faction::Empty() ? nullptr : flagships.BelongToFaction(faction).Random(random);
    if (!leader) leader = flagships.FilterByStarDistance(distance, Filter::Faction).Random(random);

    const auto escorts = Escorts(leader ? *leader->Faction() : faction, distance, database);
    return Launch(escorts.SelectRandom(size - 1, random).Shuffle(random).Prepend(leader), distance, random, database);
}

Fleet FactionDefenders(const Region& region, int seed, const Database& database) {
    Random random(seed);
    const int distance = region.HomeStarLevel();
    const int size = FleetSize(distance, random);
    const auto ships = Escorts(region.Faction(), distance, database);
    return Launch(ships.SelectRandom(size, random).Shuffle(random), distance, random, database);
}

Fleet Capital(const Region& region, const Database& database) {
    Random random(region.HomeStar());
    const auto& faction = region.Faction();
    const int distance = region.HomeStarLevel();
    const int defense = region.BaseDefensePower();

    const auto flagships =
        Flagships(defense < DefenseForStrongFlagships ? DifficultyClass::Class1 : DifficultyClass::Class2, database)
            .BelongToFaction(faction)
            .SelectRandom(defense / DefensePerFlagship, random);
    const auto escorts = Escorts(faction, distance, database).SelectRandom(defense / DefensePerEscort, random);

    const auto baseClass = distance > LastDistanceOfWeakStarbases ? DifficultyClass::Class1 : DifficultyClass::Default;
    const auto* starbase = ShipBuildQuery::Starbases(database)
                               .BelongToFaction(faction)
                               .WithDifficulty(baseClass, baseClass)
                               .Random(random);
    if (!starbase) starbase = database.Settings<GalaxySettings>().DefaultStarbaseBuild;

    return Launch(flagships.Concat(escorts).Shuffle(random).Prepend(starbase), distance, random, database);
}

Fleet Ruins(int distance, int seed, const Database& database) {
    Random random(seed);
    const int size = 2 * FleetSize(distance, random);
    const auto ships = ShipBuildQuery::EnemyShips(database)
                           .BelongToFaction(*database.Settings<GalaxySettings>().AbandonedStarbaseFaction)
                           .WithMinDifficulty(DifficultyClass::Class1)
                           .FilterByStarDistance(distance, Filter::Size);
    return Launch(ships.SelectRandom(size, random).Shuffle(random), distance, random, database);
}

Fleet Xmas(int distance, int seed, const Database& database) {
    Random random(seed);
    const int size = FleetSize(distance, random);
    const auto escorts = ShipBuildQuery::EnemyShips(database)
                             .CommonAndRare()
                             .WithMinDifficulty(DifficultyClass::Class1)
                             .FilterByStarDistance(2 * distance, Filter::Size);
    const auto* leader = database.Find<ShipBuild>(XmasLeaderId);
    return Launch(escorts.SelectRandom(size, random).Shuffle(random).Prepend(leader), distance, random, database);
}

Fleet Arena(int distance, int seed, const Database& database) {
    Random random(seed);
    const auto ships = ShipBuildQuery::EnemyShips(database).FilterByStarDistance(distance, Filter::SizeAndDifficulty);
    return Launch(ships.SelectRandom(1, random), distance, random, database);
}

Fleet Survival(int distance, const Faction& faction, int seed, const Database& database) {
    Random random(seed);
    const int fleetSeed = random.Next();
    const auto ships = ShipBuildQuery::EnemyShips(database).CommonAndRare();
    const auto natives = ships.BelongToFaction(faction).SelectRandom(SurvivalNatives, random);
    auto builds = natives.Concat(ships.SelectRandom(SurvivalStrangers, random)).All();

    std::vector<std::pair<int, const ShipBuild*>> waves;
    for (const auto* build : builds)
        waves.emplace_back(build->Ship->Layout.CellCount() + random.Next(SurvivalSizeJitter), build);
    std::ranges::stable_sort(waves, {}, [](const auto& wave) { return wave.first; });
    std::ranges::transform(waves, builds.begin(), [](const auto& wave) { return wave.second; });
    return SurvivalFleet(database, builds, distance, fleetSeed);
}

Fleet Tutorial(const Database& database) {
    return CommonFleet(database, ShipBuildQuery::Builds(3, FindBuild("Invader3", database)), 0, 0);
}

Fleet Player(const ::Player::PlayerFleet& fleet, const Database& database) {
    auto ships = fleet.GetAllHangarShips();
    if (const auto* motherShip = FindBuild("mothership_1", database); motherShip && ships.empty())
        ships.push_back(std::make_shared<Constructor::CommonShip>(*motherShip, database));
    return {std::move(ships), Fleet::BestAiLevel};
}

} // namespace Galaxy::Fleets
