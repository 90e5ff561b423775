#include "constructor/ship/ShipTools.h"

#include "common/Trace.h"
#include "constructor/Distance.h"
#include "database/Database.h"
#include "services/text/Localization.h"

#include <cmath>

namespace Constructor {

using GameDatabase::SatelliteBuild;
using GameDatabase::ShipType;
using GameDatabase::SizeClass;

Common::Money GetPrice(const CommonShip& ship) {
    const Common::Money cells = ship.Model().Layout().CellCount();
    return cells * cells;
}

int GetScraps(const CommonShip& ship) {
    return ship.Model().Layout().CellCount() / 5;
}

ItemQuality GetQuality(const ShipModel& model) {
    return ItemQuality{1 + std::min(model.Modifications.Count(), 3)};
}

bool CanBeSold(const CommonShip& ship) {
    const auto type = ship.Model().ShipType();
    return ship.Model().ShipRarity() != GameDatabase::ShipRarity::Unique &&
           (type == ShipType::Common || type == ShipType::Flagship);
}

std::int64_t TotalExpForShip(const CommonShip& ship) {
    const auto grown = [](int value) { return static_cast<std::int64_t>(std::pow(static_cast<double>(value), 1.2)); };
    return (grown(ship.Experience().Level() + 1) + 1) * grown(ship.Model().Layout().CellCount()) *
           (static_cast<int>(ship.ExtraThreatLevel()) + 1);
}

bool IsSuitableSatelliteSize(const CommonShip& ship, const GameDatabase::Satellite& satellite) {
    const auto& stats = ship.Model().Stats();
    return ship.Model().ShipType() != ShipType::Starbase &&
           IsSuitable(satellite, stats.MaxSatelliteSize, stats.MaxSatelliteModelSize);
}

std::vector<const SatelliteBuild*> GetSatelliteBuilds(const GameDatabase::Database& database,
                                                      const GameDatabase::Ship& ship,
                                                      GameDatabase::DifficultyClass maxClass) {
    std::vector<const SatelliteBuild*> builds;
    for (const auto* build : database.All<SatelliteBuild>())
        if (build->DifficultyClass <= maxClass && IsSuitable(*build->Satellite, ship.SizeClass, ship.ModelScale))
            builds.push_back(build);
    return builds;
}

std::shared_ptr<CommonShip> CreateCopy(const CommonShip& ship) {
    auto copy = std::make_shared<CommonShip>(ship.SharedModel(),
                                             SharedComponents(ship.Components.begin(), ship.Components.end()));
    copy->SetFirstSatellite(CreateCopy(ship.FirstSatellite()));
    copy->SetSecondSatellite(CreateCopy(ship.SecondSatellite()));
    copy->SetName(ship.Name());
    return copy;
}

void SetLevel(CommonShip& ship, int level) {
    ship.SetExperience(Experience::FromLevel(level));
}

void Unlock(CommonShip& ship) {
    for (const auto& component : ship.Components) component->Locked = false;
}

void RandomizeColor(CommonShip& ship, Common::Random& random) {
    const bool isWarm = random.Percentage(50);
    const float shift = random.NextFloat() * 0.2f;
    ship.ColorScheme.SetType(ShipColorScheme::SchemeType::Default);
    ship.ColorScheme.SetHue(isWarm ? shift : 1 - shift);
    ship.ColorScheme.SetSaturation(random.NextFloat() * 0.1f);
}

std::shared_ptr<CommonShip> CreateEnemy(const GameDatabase::ShipBuild& build, int distance, Common::Random& random,
                                        const GameDatabase::Database& database) {
    const int spread = std::min(distance / 5, 10);
    const int level =
        database.Settings<GameDatabase::GalaxySettings>().EnemyLevel(distance + random.Range(-spread, spread));
    auto ship = CommonShip::CreateEnemy(build, database);
    SetLevel(*ship, level);
    if (build.Ship->ShipType != ShipType::Common) return ship;

    const auto satellites = GetSatelliteBuilds(database, *build.Ship, Distance::CompanionClass(distance));
    if (satellites.empty()) return ship;
    const auto pick = [&] { return std::make_shared<CommonSatellite>(*Common::RandomElement(satellites, random)); };
    if (!ship->FirstSatellite() && random.Next(3) != 0) ship->SetFirstSatellite(pick());
    if (!ship->SecondSatellite() && random.Next(3) != 0) ship->SetSecondSatellite(pick());
    return ship;
}

std::vector<std::shared_ptr<CommonShip>> CreateEnemies(std::span<const GameDatabase::ShipBuild* const> builds,
                                                       int distance, Common::Random& random,
                                                       const GameDatabase::Database& database) {
    std::vector<std::shared_ptr<CommonShip>> ships;
    for (const auto* build : builds) {
        if (build && build->Ship)
            ships.push_back(CreateEnemy(*build, distance, random, database));
        else
            Common::Trace::LogError("Invalid build: " + (build ? build->Id.ToString() : "") + " ");
    }
    return ships;
}

std::string GetName(SizeClass size, const Services::Localization& localization) {
    constexpr const char* names[] = {"$ClassFrigate",    "$ClassDestroyer", "$ClassCruiser",
                                     "$ClassBattleship", "$ClassTitan",     "$ClassStarbase"};
    if (size < SizeClass::Frigate || size > SizeClass::Starbase) return {};
    return localization.GetString(names[static_cast<int>(size)]);
}

std::string GetClassAndLevel(const CommonShip& ship, const Services::Localization& localization) {
    const auto name = GetName(ship.Model().SizeClass(), localization);
    return (name.empty() ? "" : name + " · ") + localization.GetString("$Level") + " " +
           std::to_string(ship.Experience().Level());
}

float IconSize(SizeClass size) {
    return 0.4f + 0.15f * static_cast<int>(size);
}

} // namespace Constructor
