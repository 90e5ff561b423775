#include "world/exploration/ExplorationData.h"

#include "common/math/Random.h"
#include "common/math/Wrap.h"
#include "database/Database.h"
#include "database/records/Settings.h"
#include "database/records/Ships.h"
#include "world/player/loot/LootGenerator.h"

#include <algorithm>
#include <cstdlib>
#include <span>
#include <stdexcept>
#include <string>

using GameDatabase::ExplorationSettings;

namespace Galaxy {
namespace {

using enum ObjectiveType;

constexpr int FirstSettledLevel = 11; // From here on, living worlds have outposts.
constexpr int FewestEnemies = 10;
constexpr int MostEnemies = 100;
constexpr int EnemiesSeedOffset = 10000;

// Saved progress refers to objectives by their index, so neither these tables nor their draws may ever change.
struct Odds {
    int Below; // of a draw from 0 to 99
    ObjectiveType Type;
};
constexpr Odds GasOdds[] = {{30, Meteorite}, {40, MineralsRare}, {50, ShipWreck}, {60, Container}, {100, Minerals}};
constexpr Odds BarrenOdds[] = {{30, Meteorite}, {40, MineralsRare}, {60, ShipWreck},
                               {70, Container}, {72, Outpost},      {100, Minerals}};
constexpr Odds LivingOdds[] = {{40, Meteorite}, {45, MineralsRare}, {60, Minerals}, {75, ShipWreck}, {95, Container}};

// What the inhabitants of a planet have built, if it has any.
std::optional<ObjectiveType> SettlementOf(const Planet& planet) {
    if (planet.Type == PlanetType::Infected) return Hive;
    if (planet.Type == PlanetType::Terran && planet.Level >= FirstSettledLevel) return Outpost;
    return {};
}

std::span<const Odds> OddsOf(PlanetType type) {
    if (type == PlanetType::Asteroids) throw std::invalid_argument("Invalid planet type: Asteroids");
    if (type == PlanetType::Gas) return GasOdds;
    if (type == PlanetType::Barren) return BarrenOdds;
    return LivingOdds;
}

std::vector<ObjectiveInfo> DrawObjectives(const Planet& planet) {
    const auto odds = OddsOf(planet.Type);
    const auto settlement = SettlementOf(planet);
    Common::Random random(planet.Seed);
    const auto draw = [&] {
        const int percent = random.Next(100);
        for (const auto& entry : odds)
            if (percent < entry.Below) return entry.Type;
        return settlement.value_or(Container);
    };

    std::vector<ObjectiveInfo> objectives;
    for (int id = 0; id < planet.TotalObjectives; ++id) {
        const auto type = id == 0 && settlement ? *settlement : draw();
        objectives.push_back({type, Common::Wrap(std::int64_t{planet.Seed} + id), id});
    }
    return objectives;
}

Planet WithEnemiesFor(int frigateLevel, Planet planet, const GameDatabase::Database& database) {
    const auto& enemyLevel = database.Settings<GameDatabase::GalaxySettings>().EnemyLevel;
    while (planet.Level > 0 && enemyLevel(planet.Level) > frigateLevel) --planet.Level;
    return planet;
}

} // namespace

ExplorationData::ExplorationData(const Planet& planet, const GameDatabase::Database& database,
                                 const Player::LootGenerator& loot, int frigateLevel)
    : _planet(planet),
      _database(database),
      _loot(loot),
      _objectives(DrawObjectives(planet)),
      _enemies(WithEnemiesFor(frigateLevel, planet, database)),
      _candidates(_enemies, database) {}

int ExplorationData::Seed(int offset) const {
    return Common::Wrap(std::int64_t{_planet.Seed} + offset);
}

Player::Products ExplorationData::GetLoot(const ObjectiveInfo& objective) const {
    const auto& faction = *_planet.Faction;
    switch (objective.Type) {
    case Container: return _loot.GetContainerLoot(faction, Level(), objective.Seed);
    case ShipWreck: return _loot.GetShipWreckLoot(faction, Level(), objective.Seed);
    case Outpost: return _loot.GetOutpostLoot(faction, Level(), objective.Seed);
    case Meteorite: return _loot.GetMeteoriteLoot(objective.Seed);
    case Minerals: return _loot.GetPlanetResources(_planet.Type, objective.Seed);
    case MineralsRare: return _loot.GetPlanetRareResources(_planet.Type, objective.Seed);
    case Hive: return _loot.GetHiveLoot(Level(), objective.Seed);
    }
    throw std::out_of_range("Wrong objective type: " + std::to_string(static_cast<int>(objective.Type)));
}

std::vector<EnemyShipBuilder> ExplorationData::EnemyShips() const {
    const int count = std::clamp(_enemies.Level / 2, FewestEnemies, MostEnemies);
    Common::Random random(Seed(EnemiesSeedOffset));
    std::vector<EnemyShipBuilder> ships;
    for (int i = 0; i < count; ++i)
        if (const auto* build = _candidates.PickRoamingShip(random))
            ships.emplace_back(build, _database, _enemies.Level, Seed(i));
    return ships;
}

EnemyShipBuilder ExplorationData::GetHive(int seed) const {
    return {_database.Settings<ExplorationSettings>().HiveShipBuild, _database, _enemies.Level, seed,
            EnemyShipBuilder::Paint::Random};
}

std::optional<EnemyShipBuilder> ExplorationData::GetHiveGuardian(Common::Random& random) const {
    const auto* build = _candidates.PickHiveGuardian(random);
    if (!build) return {};
    return EnemyShipBuilder(build, _database, _enemies.Level, random.Next());
}

const GameDatabase::Ship* ExplorationData::GetShipWreck(int seed) const {
    using GameDatabase::ShipRarity;
    std::vector<const GameDatabase::Ship*> hulls;
    for (const auto* hull : _database.All<GameDatabase::Ship>())
        if (hull->ShipType == GameDatabase::ShipType::Common &&
            (hull->ShipRarity == ShipRarity::Normal || hull->ShipRarity == ShipRarity::Rare))
            hulls.push_back(hull);
    Common::Random random(seed);
    return Common::RandomElement(hulls, random);
}

ExplorationData::EnvironmentObjectType ExplorationData::GetEnvironmentObject(Common::Random& random) const {
    using enum EnvironmentObjectType;
    switch (_planet.Type) {
    case PlanetType::Gas: return GasCloud;
    case PlanetType::Infected:
        if (random.Percentage(80)) return GasCloud;
        return random.Percentage(50) ? SmallCrater : BigCrater;
    case PlanetType::Barren: return random.Percentage(80) ? SmallCrater : BigCrater;
    default: return None;
    }
}

// All clouds of a planet have the same strong channel.
Common::Color ExplorationData::GetGasCloudColor(int id) const {
    Common::Random random(Seed(id));
    const float strong = 0.5f + 0.5f * random.NextFloat();
    const float first = 0.25f + 0.25f * random.NextFloat();
    const float second = 0.25f + 0.25f * random.NextFloat();
    const Common::Color colors[] = {{strong, first, second}, {first, strong, second}, {first, second, strong}};
    return colors[std::abs(_planet.Seed % 3)].WithAlpha(0.5f);
}

float ExplorationData::GasCloudDamage() const {
    return _database.Settings<ExplorationSettings>().GasCloudDPS(_enemies.Level);
}

} // namespace Galaxy
