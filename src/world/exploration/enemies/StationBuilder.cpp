#include "world/exploration/enemies/StationBuilder.h"

#include "combat/factories/ShipFactory.h"
#include "constructor/Distance.h"
#include "constructor/ship/CommonShip.h"
#include "constructor/ship/ShipTools.h"
#include "constructor/stats/ShipBuilder.h"
#include "database/Database.h"
#include "database/RecordLists.h"
#include "database/records/Components.h"
#include "database/records/Equipment.h"
#include "database/records/Settings.h"

#include <stdexcept>

using Constructor::CommonShip;
using Constructor::SharedComponents;
using Constructor::ShipSpecification;
using GameDatabase::Component;
using GameDatabase::ExplorationSettings;

namespace Galaxy {
namespace {

constexpr int SmallDroneFactoryId = 52;
constexpr int LargeFuelCellsId = 65;
constexpr int LargeNuclearReactorId = 76;
constexpr int FallbackWeaponId = 85;

// Collects a station's equipment. No layout is checked, so everything lies on the same cell.
class Outfitter {
public:
    Outfitter(const GameDatabase::Database& database, Common::Random& random)
        : _database(database),
          _available(GameDatabase::ComponentList(database.All<Component>()).Available()),
          _random(random) {}

    SharedComponents Components;

    const Component* Find(int id) const { return _database.Find<Component>(id); }

    template <class Test> const Component* Choose(Test test) {
        return Common::RandomElement(_available.Where(test), _random);
    }

    void Install(const Component* component, int count = 1, int barrel = -1) {
        for (int i = 0; component && i < count; ++i)
            Components.push_back(std::make_shared<Constructor::IntegratedComponent>(
                Constructor::IntegratedComponent{.Info = Constructor::ComponentInfo(*component), .BarrelId = barrel}));
    }

    // It says whether any component passed the test.
    template <class Test> bool InstallRandom(int count, Test test) {
        const auto candidates = _available.Where(test);
        Common::RandomElements(candidates, count, _random, [this](const Component* pick) { Install(pick); });
        return !candidates.empty();
    }

    void InstallArmor(int count, int level) {
        InstallRandom(count, [=](const Component& item) { return item.Stats->ArmorPoints > 0 && item.Level <= level; });
    }

private:
    const GameDatabase::Database& _database;
    const GameDatabase::ComponentList _available;
    Common::Random& _random;
};

bool GivesResistance(const Component& component) {
    const auto& stats = *component.Stats;
    return stats.KineticResistance > 0 || stats.EnergyResistance > 0 || stats.ThermalResistance > 0;
}

bool IsSuitableWeapon(const Component& component, int level) {
    return (component.Ammunition || component.AmmunitionObsolete) && component.Level <= level &&
           component.Layout.CellCount() > 2;
}

} // namespace

StationBuilder::StationBuilder(const GameDatabase::Database& database, int level, int seed)
    : _database(database),
      _level(level),
      _seed(seed) {}

int StationBuilder::ComponentLevel() const {
    return Constructor::Distance::ComponentLevel(_level);
}

ShipSpecification StationBuilder::CreateSpecification() const {
    if (!Hull()) throw std::runtime_error("The exploration settings name no hull for outposts or turrets");

    Common::Random random(_seed);
    CommonShip ship(std::make_shared<Constructor::ShipModel>(*Hull(), &_database), GetComponents(random));
    Constructor::SetLevel(ship, _database.Settings<GameDatabase::GalaxySettings>().EnemyLevel(_level));
    Paint(ship, random);

    auto builder = ship.CreateBuilder();
    builder.SetConverter(Constructor::EnemyComponentConverter(ComponentLevel(), random));
    return builder.Build(_database.Settings<GameDatabase::ShipSettings>());
}

std::shared_ptr<Combat::Ship> StationBuilder::Build(Combat::ShipFactory& ships, Common::Vector2 position,
                                                    float rotation) const {
    return ships.CreateTurret(std::make_shared<ShipSpecification>(CreateSpecification()), position, rotation,
                              Combat::UnitSide::Enemy);
}

SharedComponents RandomOutpostBuilder::GetComponents(Common::Random& random) const {
    const int level = ComponentLevel();
    Outfitter outfit(_database, random);
    outfit.Install(outfit.Find(LargeNuclearReactorId), 8 + random.Next(3));
    outfit.Install(outfit.Find(LargeFuelCellsId), 6 + random.Next(3));

    if (random.Percentage(50)) {
        outfit.InstallRandom(10, [](const Component& item) { return item.Stats->ShieldPoints > 0; });
        outfit.InstallRandom(5, [](const Component& item) { return item.Stats->ShieldRechargeRate > 0; });
    } else {
        outfit.InstallRandom(10, GivesResistance);
    }
    outfit.InstallArmor(10, level);

    if (!outfit.InstallRandom(3, [=](const Component& item) { return item.DroneBay && item.Level < level; }))
        outfit.Install(
            outfit.Choose([](const Component& item) { return item.DroneBay && item.DroneBay->Stats.Capacity == 1; }));
    outfit.Install(outfit.Find(SmallDroneFactoryId));
    outfit.InstallRandom(3 + random.Next(3), [=](const Component& item) {
        return !item.DroneBay && item.DisplayCategory == GameDatabase::ComponentCategory::Drones && item.Level < level;
    });
    return outfit.Components;
}

const GameDatabase::Ship* RandomOutpostBuilder::Hull() const {
    return _database.Settings<ExplorationSettings>().OutpostShip;
}

void RandomOutpostBuilder::Paint(CommonShip& ship, Common::Random& random) const {
    ship.ColorScheme.SetType(Constructor::ShipColorScheme::SchemeType::Hsv);
    ship.ColorScheme.SetHue(random.NextFloat());
}

SharedComponents RandomTurretBuilder::GetComponents(Common::Random& random) const {
    const int level = ComponentLevel();
    Outfitter outfit(_database, random);
    outfit.Install(outfit.Find(LargeNuclearReactorId), 2);
    outfit.Install(outfit.Find(LargeFuelCellsId), 4);
    outfit.InstallArmor(5, level);

    constexpr int FirstBarrel = 0;
    const auto* weapon = outfit.Choose([=](const Component& item) { return IsSuitableWeapon(item, level); });
    outfit.Install(weapon ? weapon : outfit.Find(FallbackWeaponId), 1, FirstBarrel);
    return outfit.Components;
}

const GameDatabase::Ship* RandomTurretBuilder::Hull() const {
    return _database.Settings<ExplorationSettings>().TurretShip;
}

} // namespace Galaxy
