/*
 * Builds ships from hand-made records and checks the specification that comes out: which parts are
 * accepted, where weapons go and how stats add up. A test adjusts the hull, settings and parts of
 * the fixture, wraps the parts as installed components, and passes them through a ship to its
 * builder. The builder can be given bonuses before Build is called. Ships hold pointers into the
 * fixture's records, so the parts have to stay where they are in memory.
 */
#include "constructor/stats/ShipBuilder.h"
#include "constructor/ship/CommonShip.h"
#include "constructor/stats/EngineStats.h"
#include "database/records/All.h"

#include <gtest/gtest.h>

#include <deque>

using namespace Constructor;

namespace {

using GameDatabase::ActivationType;
using GameDatabase::Barrel;

// A small ship, and parts to put on it.
class ShipBuilderTest : public testing::Test {
protected:
    // Two barrels and a base recharge rate of 10 are what the weapon and energy tests count from.
    ShipBuilderTest() {
        _hull.Layout = GameDatabase::Layout(std::string(40, '2'));
        _hull.Barrels = GameDatabase::List<Barrel>(std::vector<Barrel>(2));
        _settings.BaseEnergyRechargeRate = 10;
    }

    // Each part brings one armour point, so the equipment's armour tells how many parts were
    // accepted.
    GameDatabase::Component& NewComponent(float energyRecharge = 0) {
        auto& stats = _stats.emplace_back();
        stats.EnergyRechargeRate = energyRecharge;
        stats.ArmorPoints = 1;
        auto& component = _components.emplace_back();
        component.Layout = GameDatabase::Layout("2");
        component.Stats = &stats;
        return component;
    }
    // Guns share one weapon and one shell, so a second call would change the damage of the guns
    // made before.
    GameDatabase::Component& NewGun(float damage) {
        _weapon.Stats.ActivationType = ActivationType::Manual;
        _shell.Stats.Damage = damage;
        auto& gun = NewComponent();
        gun.Weapon = &_weapon;
        gun.AmmunitionObsolete = &_shell;
        return gun;
    }

    // A barrel of -1 means no mount, and a key of -1 leaves the choice of key to the builder.
    static SharedComponent Installed(const GameDatabase::Component& component, int barrel = -1) {
        return std::make_shared<IntegratedComponent>(
            IntegratedComponent{.Info = ComponentInfo(component), .BarrelId = barrel, .KeyBinding = -1});
    }
    // The model gets no database, so these ships depend on nothing but the records of the fixture.
    CommonShip MakeShip(SharedComponents components) {
        return CommonShip(std::make_shared<ShipModel>(_hull, nullptr), std::move(components));
    }
    ShipSpecification Build(SharedComponents components) {
        return MakeShip(std::move(components)).CreateBuilder().Build(_settings);
    }

    GameDatabase::Ship _hull;
    GameDatabase::ShipSettings _settings;
    GameDatabase::Weapon _weapon;
    GameDatabase::AmmunitionObsolete _shell;
    // A deque keeps its elements in place when it grows at the end; in a vector, the pointers and
    // references handed out would break. The last element belongs to the newest part, so a test
    // must adjust it before it makes another.
    std::deque<GameDatabase::ComponentStats> _stats;
    std::deque<GameDatabase::Component> _components;
};

TEST_F(ShipBuilderTest, LeavesOutWhatIsOverALimit) {
    auto& single = NewComponent();
    single.Restrictions.MaxComponentAmount = 1;
    // Of two equal parts one is accepted, and the armour is 1 instead of 2.
    EXPECT_EQ(Build({Installed(single), Installed(single)}).Stats.EquipmentStats.ArmorPoints, 1);

    GameDatabase::ComponentGroupTag tag;
    tag.MaxInstallableComponents = 2;
    auto& organic = NewComponent();
    organic.Restrictions.NotForMechanicShips = true; // takes a place of its group all the same
    auto& plate = NewComponent();
    organic.Restrictions.ComponentGroupTag = plate.Restrictions.ComponentGroupTag = &tag;
    // The organic part takes the first of two places without being installed, the first plate
    // takes the second, and the other plate is left out. One part gives its armour.
    EXPECT_EQ(Build({Installed(organic), Installed(plate), Installed(plate)}).Stats.EquipmentStats.ArmorPoints, 1);
}

TEST_F(ShipBuilderTest, FeedsConsumersInOrderWhileThereIsEnergy) {
    // The hull's 10 and the reactor's 1 make 11. The first consumer leaves 5, which is too little
    // for the second. The armour of 2 comes from the reactor and the first consumer.
    const auto& consumer = NewComponent(-6);
    const auto& reactor = NewComponent(1); // is installed before them
    const auto ship = Build({Installed(consumer), Installed(consumer), Installed(reactor)});
    EXPECT_EQ(ship.Stats.EquipmentStats.ArmorPoints, 2);
    // The second consumer gives no armour but is still charged, which takes the balance to -1.
    EXPECT_EQ(ship.Stats.EnergyRechargeRate(), 10 + 1 - 6 - 6); // a burden even without energy
}

TEST_F(ShipBuilderTest, PutsWeaponsOnTheBarrelsOfShipAndSatellites) {
    const auto& gun = NewGun(10);
    GameDatabase::Satellite unarmed, armed, broken;
    armed.Layout = GameDatabase::Layout("444440000");
    armed.Barrels = GameDatabase::List<Barrel>(std::vector<Barrel>(1));
    broken.Barrels = _hull.Barrels;

    // The gun without a barrel finds no platform and is dropped.
    auto ship = MakeShip({Installed(gun, 1), Installed(gun, -1)});
    ship.SetExperience(Experience::FromLevel(100));
    // A barrel number on a satellite starts from 0 and is moved up by the two barrels of the hull.
    // This satellite has no barrel, so its gun also ends up at number 2, the one that belongs to
    // the other satellite.
    ship.SetFirstSatellite(std::make_shared<CommonSatellite>(unarmed, SharedComponents{Installed(gun, 0)}));
    ship.SetSecondSatellite(std::make_shared<CommonSatellite>(armed, SharedComponents{Installed(gun, 0)}));
    const auto built = ship.CreateBuilder().Build(_settings);

    std::vector<int> barrels;
    std::vector<std::size_t> weapons;
    for (const auto& platform : built.Platforms) {
        barrels.push_back(platform.BarrelId);
        weapons.push_back(platform.WeaponsObsolete.size());
    }
    // First the two barrels of the hull, then -1 for the satellite that has none, then the armed
    // satellite's barrel, numbered on from the hull's.
    EXPECT_EQ(barrels, (std::vector{0, 1, -1, 2}));
    EXPECT_EQ(weapons, (std::vector<std::size_t>{0, 1, 0, 2})); // one was meant for the satellite without a barrel
    EXPECT_EQ(built.Platforms[3].Companion->Location, CompanionLocation::Right);
    // Satellite cells count half, in whole numbers: five cells add 2 to the 40.
    EXPECT_EQ(built.Info.Size, 40 + 5 / 2);
    const auto& weapon = built.Platforms[1].WeaponsObsolete[0];
    // Level 100 multiplies damage by 11, so the shell's 10 becomes 110.
    EXPECT_FLOAT_EQ(weapon.Ammunition.Damage, 110);
    EXPECT_EQ(weapon.KeyBinding, 0); // what needs a hand gets a key

    // A satellite that was given the hull's two barrels and no layout is an error that stops the
    // build, unlike a gun without a place.
    ship.SetFirstSatellite(std::make_shared<CommonSatellite>(broken, SharedComponents()));
    EXPECT_THROW(ship.CreateBuilder().Build(_settings), std::invalid_argument);
}

TEST_F(ShipBuilderTest, StrengthensDevicesAndDrones) {
    GameDatabase::Device shield, cloner;
    shield.Stats.ActivationType = ActivationType::Manual;
    shield.Stats.DeviceClass = GameDatabase::DeviceClass::EnergyShield;
    shield.Stats.ScaleEnergyWithShipSize = true;
    shield.Stats.EnergyConsumption = 3;
    cloner.Stats.DeviceClass = GameDatabase::DeviceClass::ClonningCenter;
    // Built-in devices belong to the hull and need no component. This one takes the place of its
    // class before the installed parts are looked at.
    _hull.Features.BuiltinDevices = GameDatabase::List<const GameDatabase::Device*>({&shield});
    auto& cloning = NewComponent();
    cloning.Device = &cloner;
    auto& second = NewComponent(); // the hull has one already
    second.Device = &shield;

    GameDatabase::DroneBay hangar;
    hangar.Stats.PassiveEnergyConsumption = 2;
    hangar.Stats.DamageMultiplier = 1;
    hangar.Stats.Capacity = 3;
    GameDatabase::ShipBuild drone;
    drone.Ship = &_hull;
    drone.DifficultyClass = GameDatabase::DifficultyClass::Class2;
    auto& bay = NewComponent();
    bay.DroneBay = &hangar;
    bay.Drone = &drone;
    // The drone bay is the newest part, so this raises the bay's stats and not those of the parts
    // before it.
    _stats.back().DroneDamageModifier = 0.2f;

    auto builder = MakeShip({Installed(cloning), Installed(second), Installed(bay)}).CreateBuilder();
    builder.Bonuses.DamageMultiplier = Common::StatMultiplier(0.5f);
    builder.ExtraDroneBayCapacity = 2;
    const auto ship = builder.Build(_settings);
    ASSERT_EQ(ship.Devices.size(), 1u);
    // The device gets key 5 though no weapon is mounted, whereas the first gun in the test above
    // got key 0.
    EXPECT_EQ(ship.Devices[0].KeyBinding, 5);
    // The cloning center is kept in a list of its own, which is why the device list has one entry.
    EXPECT_EQ(ship.CloningCenters.size(), 1u);
    ASSERT_EQ(ship.DroneBays.size(), 1u);
    // The part's 0.2 is added to the bay's 1 first, and the builder's bonus then multiplies the
    // sum: 1.2 * 1.5 = 1.8.
    EXPECT_FLOAT_EQ(ship.DroneBays[0].DroneBay.DamageMultiplier, (1 + 0.2f) * 1.5f);
    EXPECT_EQ(ship.DroneBays[0].DroneBay.Capacity, 5);
    // Here the two bonuses are added together before they are applied to the passive consumption:
    // 2 * 0.7 = 1.4.
    EXPECT_FLOAT_EQ(ship.Stats.EquipmentStats.EnergyConsumption, 2 * (0.2f + 0.5f));

    // A build passed straight to the builder brings its difficulty with it, and Class2 doubles the
    // armour.
    EXPECT_EQ(ShipBuilder(drone).Build(_settings).Stats.ArmorMultiplier().Value(), 2);
}

TEST_F(ShipBuilderTest, GivesStrongEnemiesBetterModifications) {
    GameDatabase::ComponentMod worse, better;
    auto& component = NewComponent();
    // The poor modification is not on the part's own list, so the address of the result tells
    // whether it was kept or newly chosen.
    component.PossibleModifications = GameDatabase::List<const GameDatabase::ComponentMod*>({&better});
    const IntegratedComponent plain{.Info = ComponentInfo(component)};
    const IntegratedComponent spoilt{.Info = {&component, &worse, GameDatabase::ModificationQuality::N2, 9}};

    // Equal seeds keep the last two converters in step as long as both get the same parts in the
    // same order.
    EnemyComponentConverter weak(74, Common::Random(1)), strong(300, Common::Random(1)), same(300, Common::Random(1));
    // The results are drawn at random, so many rounds are needed to show that the bounds hold. Odd
    // rounds use the plain part and even rounds the spoilt one.
    for (int i = 0; i < 50; ++i) {
        EXPECT_EQ(weak(plain, 0).Info, plain.Info);
        const auto raised = strong(i % 2 ? plain : spoilt, 0).Info;
        EXPECT_GE(raised.ModificationQuality(), GameDatabase::ModificationQuality::P1);
        // A part without a modification is given one from its list. A part that has one keeps it,
        // and its quality alone is raised.
        EXPECT_EQ(&raised.ModificationType(), i % 2 ? &better : &worse);
        // The level asked for replaces the old one, even the 9 of the spoilt part.
        EXPECT_EQ(raised.Level(), 0);
        EXPECT_EQ(same(i % 2 ? plain : spoilt, 0).Info, raised);
    }
}

TEST_F(ShipBuilderTest, CombinesHullEquipmentAndBonuses) {
    _settings.ArmorPointsPerCell = 0.5f;
    _settings.DefaultWeightPerCell = 100;
    _hull.Features.ArmorBonus = 0.5f;
    _hull.Features.EnergyBonus = 1;
    _hull.Features.HeatResistance = 0.25f;
    _hull.Features.Regeneration = true;
    auto& plating = NewComponent(2);
    plating.Layout = GameDatabase::Layout("2222");
    // Stats per cell are multiplied by the part's four cells: 4 armour, 8 energy and 8 thermal
    // resistance.
    _stats.back().Type = GameDatabase::ComponentStatsType::PerOneCell;
    _stats.back().ThermalResistance = 2;

    auto builder = MakeShip({Installed(plating)}).CreateBuilder();
    builder.Bonuses.ArmorPointsMultiplier = Common::StatMultiplier(1);
    builder.Bonuses.ExtraHeatResistance = Common::StatMultiplier(0.25f);
    const auto stats = builder.Build(_settings).Stats;
    // The 20 comes from 40 hull cells at 0.5 each and the 4 from the plating. The hull's bonus and
    // the builder's bonus then multiply one after the other.
    EXPECT_FLOAT_EQ(stats.ArmorPoints(), 72); // (20 + 4) * 1.5 * 2
    // Regeneration restores one hundredth of the full armour.
    EXPECT_FLOAT_EQ(stats.ArmorRepairRate(), 0.72f);
    EXPECT_FLOAT_EQ(stats.EnergyRechargeRate(), 10 + 8 * 2); // the hull strengthens reactors only
    EXPECT_FLOAT_EQ(stats.ThermalResistance(), 72);          // 24 + (0.25 + 0.25) * (72 + 24)
    // Resistance is weighed against armour: 72 / (72 + 72) is one half.
    EXPECT_FLOAT_EQ(stats.ThermalResistancePercentage(), 0.5f);
    // Forty cells of 100 each come out as 4. The engine numbers below are worked out for this
    // weight, so the test stops here if it is wrong.
    ASSERT_FLOAT_EQ(stats.Weight(), 4);

    // High limits keep these values from being cut off, so that only the angular velocity meets
    // its bound.
    _settings.MaxVelocity = _settings.MaxAcceleration = _settings.MaxAngularAcceleration = 100;
    _settings.MaxAngularVelocity = 4;
    const EngineStats engine(16, 8, stats.Weight(), stats.CellCount(), _settings);
    EXPECT_FLOAT_EQ(engine.Propulsion, 10);
    EXPECT_FLOAT_EQ(engine.Velocity, 10);
    EXPECT_FLOAT_EQ(engine.TurnRate, 5 * 30);
    EXPECT_FLOAT_EQ(engine.AngularVelocity, 4 * 30); // 5 but for the limit
}

TEST_F(ShipBuilderTest, KeepsLightAndUnarmouredShipsWithinBounds) {
    _settings.MinimumWeightPerCell = 10;
    _settings.DefaultWeightPerCell = 20;
    _hull.Layout = GameDatabase::Layout("222");
    auto& balloon = NewComponent();
    _stats.back().ArmorPoints = 0;
    // The part takes away 200 where three cells bring 60, yet the weight must stay above zero
    // because the engine is reckoned from it.
    _stats.back().Weight = -200;
    _stats.back().EnginePower = 2000;
    const auto stats = Build({Installed(balloon)}).Stats;
    EXPECT_FLOAT_EQ(stats.Weight(), 0.05f);
    // Without armour there is nothing to weigh resistance against, so the share is a plain 0 and
    // ramming keeps its normal factor.
    EXPECT_EQ(stats.ArmorPoints(), 0);
    EXPECT_EQ(stats.KineticResistancePercentage(), 0);
    EXPECT_EQ(stats.RammingDamageMultiplier(), 1);
    // A strong engine in an almost weightless ship would be far too fast, and the limit of the
    // settings holds it back.
    EXPECT_EQ(EngineStats(stats.EnginePower(), 0, stats.Weight(), 3, _settings).Velocity, _settings.MaxVelocity);
    EXPECT_TRUE(EngineStats(0, 0, stats.Weight(), 0, _settings).IsNull());
}

} // namespace
