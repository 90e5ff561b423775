#include "world/exploration/enemies/EnemyShipBuilder.h"

#include "combat/factories/ShipFactory.h"
#include "constructor/Distance.h"
#include "constructor/ship/CommonShip.h"
#include "constructor/ship/ShipTools.h"
#include "constructor/stats/ShipBuilder.h"
#include "database/Database.h"
#include "database/records/Builds.h"
#include "database/records/Settings.h"

#include <stdexcept>

using Constructor::CommonShip;
using Constructor::ShipSpecification;

namespace Galaxy {
namespace {

constexpr float AnchoredSpin = 10; // degrees a second

void AddSatellites(CommonShip& ship, int level, const GameDatabase::Database& database, Common::Random& random) {
    const auto& hull = ship.Model().OriginalShip();
    const auto maxClass = Constructor::Distance::MaxShipClass(level);
    if (hull.ShipType != GameDatabase::ShipType::Common || maxClass == GameDatabase::DifficultyClass::Default) return;

    const auto builds = Constructor::GetSatelliteBuilds(database, hull, maxClass);
    if (builds.empty()) return;
    const auto pick = [&] {
        return std::make_shared<Constructor::CommonSatellite>(*Common::RandomElement(builds, random));
    };
    if (random.Next(3) != 0) ship.SetFirstSatellite(pick());
    if (random.Next(3) != 0) ship.SetSecondSatellite(pick());
}

} // namespace

EnemyShipBuilder::EnemyShipBuilder(const GameDatabase::ShipBuild* build, const GameDatabase::Database& database,
                                   int level, int seed, Paint paint)
    : _build(build),
      _database(database),
      _level(level),
      _seed(seed),
      _paint(paint) {}

std::shared_ptr<CommonShip> EnemyShipBuilder::CreateShip() const {
    if (!_build) throw std::runtime_error("The exploration settings name no build for hives");

    Common::Random random(_seed);
    auto ship = CommonShip::CreateEnemy(*_build, _database);
    const int topLevel = _database.Settings<GameDatabase::GalaxySettings>().EnemyLevel(_level);
    Constructor::SetLevel(*ship, topLevel - random.Next(topLevel / 3));
    AddSatellites(*ship, _level, _database, random);
    if (_paint == Paint::Random) {
        ship->ColorScheme.SetType(Constructor::ShipColorScheme::SchemeType::Hsv);
        ship->ColorScheme.SetHue(random.NextFloat());
    }
    return ship;
}

ShipSpecification EnemyShipBuilder::CreateSpecification() const {
    return CreateShip()->CreateBuilder().Build(_database.Settings<GameDatabase::ShipSettings>());
}

std::shared_ptr<Combat::Ship> EnemyShipBuilder::Build(Combat::ShipFactory& ships, Common::Vector2 position,
                                                      float rotation) const {
    auto ship = ships.CreateEnemyShip(std::make_shared<ShipSpecification>(CreateSpecification()), position, rotation,
                                      Constructor::Distance::AiLevel(_level));
    // A hive without engines must be anchored, or every push would send it drifting away from its beacon.
    if (_build->Ship->SizeClass == GameDatabase::SizeClass::Starbase && ship->Specification().Stats.EnginePower() <= 0)
        ship->SetEngine(std::make_unique<Combat::StarbaseEngine>(AnchoredSpin));
    return ship;
}

} // namespace Galaxy
