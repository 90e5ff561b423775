/*
 * Builds ships whose numbers lie at the limits of what records may hold, lets them fight, and
 * checks that motion stays finite and stats don't turn into NaN. The tests differ in where the odd
 * values come from: changed content devices, devices without a prefab, or a mod written as text.
 * Each ends in Fight, which launches, drives, hits, kills and clears away its ships, so that one
 * yard can serve a long row of specifications.
 */
#include "combat/Shipyard.h"
#include "support/ExpectedErrors.h"
#include "support/TextDatabase.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

using namespace Combat;
using GameDatabase::DeviceClass;
using GameDatabase::DeviceStats;

// A mod's records with values at the ends of what is allowed. They may make a useless ship, but no NaN and no crash.
namespace {

constexpr float Largest = std::numeric_limits<float>::max();

// One such ship has all its keys held and is shot at, and another is flown by the computer. Then both die.
void Fight(Shipyard& yard, const Shipyard::Specification& spec, float seconds) {
    const auto ship = yard.Launch(spec);
    const auto enemy =
        yard.Ships().CreateEnemyShip(std::make_shared<Shipyard::Specification>(spec), {14, 11}, 180, 100);
    ship->Controls().SetThrottle(1);
    ship->Controls().SetCourse(40);
    for (int i = 0; i < ship->Systems().Count(); ++i) ship->Controls().SetSystem(i, true);

    // A failed ASSERT returns from this lambda alone. Fight then goes on and still clears the
    // scene, so the next specification starts without leftovers.
    const auto runAndCheck = [&](float time) {
        yard.Run(time);
        for (const auto& unit : yard.Scene().Units()) {
            const auto& body = unit->Body();
            ASSERT_TRUE(IsFinite(body.Velocity()) && IsFinite(body.Position()) && std::isfinite(body.Rotation()))
                << "a unit of class " << static_cast<int>(unit->Class());
        }
        for (const auto& other : yard.Scene().Ships()) {
            const auto& stats = other->Stats();
            const auto color = other->Features().Color();
            // Infinity passes here, unlike in the check of motion above: a device that adds
            // Largest may push a stat over the range of float, and only NaN counts as broken.
            for (const float value :
                 {stats.Armor.Value(), stats.Energy.Value(), stats.Resistance().Kinetic, color.R,
                  other->Engine().Propulsion(), other->Engine().MaxVelocity(), other->Engine().TurnRate()})
                ASSERT_FALSE(std::isnan(value));
            for (const auto& system : other->Systems().All()) ASSERT_FALSE(std::isnan(system->Cooldown()));
        }
    };

    runAndCheck(seconds);
    // The zero hit comes first, so a division by the amount of damage would show up as NaN in the
    // check below. The units are asked for anew for each amount, as the first hits may have
    // changed what is there.
    for (const float damage : {0.0f, 30.0f})
        for (const auto& unit : yard.All<Unit>())
            if (unit->GetOwnerShip() == ship.get()) yard.Hit(*unit, {.KineticDamage = damage});
    runAndCheck(0.1f);
    for (const auto& doomed : {ship, enemy}) {
        // The hits above, or the end of the first ship, may already have killed this one.
        if (doomed->IsActive()) doomed->Affect({.Effects = CollisionEffect::Destroy}, nullptr);
        runAndCheck(0.1f);
    }
    yard.Scene().Clear();
}

TEST(ExtremeShips, Devices) {
    const auto zero = [](DeviceStats& stats) {
        stats.EnergyConsumption = stats.Power = stats.Range = stats.Size = stats.Cooldown = stats.Lifetime = 0;
        stats.Offset = {};
    };
    const auto largest = [](DeviceStats& stats) {
        stats.Power = Largest;
        stats.Range = stats.Size = stats.Cooldown = stats.Lifetime = 1000;
    };
    const std::function<void(DeviceStats&)> changes[] = {
        zero,
        largest,
        [](DeviceStats& stats) { stats.Power = 0; },
        [](DeviceStats& stats) { stats.Power = -Largest; },
        [](DeviceStats& stats) { stats.Power = Largest, stats.Lifetime = 0; },
        [](DeviceStats& stats) {
            stats.EnergyConsumption = 1e9f, stats.Offset = {Largest, -Largest};
        },
    };

    // A negative power asks for negative damage, which ends only that contact.
    const ExpectedErrors errors{"Damage can't be negative"};
    Shipyard yard;
    for (const auto* device : Content().All<GameDatabase::Device>())
        for (const auto& change : changes) {
            // The loop variable is a reference into the array, so the difference of addresses is
            // its index: 3 stands for the power of -Largest. With a copy, the number would mean
            // nothing.
            SCOPED_TRACE(testing::Message() << "device " << device->Id.Value << ", change " << &change - changes);
            auto spec = Shipyard::BareHull();
            const bool clones = device->Stats.DeviceClass == DeviceClass::ClonningCenter;
            // emplace_back returns the new element, and the change is made to its copy of the
            // stats. The content's own device stays as it was for the next change.
            change((clones ? spec.CloningCenters : spec.Devices)
                       .emplace_back(Constructor::DeviceData{device->Stats, 0})
                       .Device);
            Fight(yard, spec, 0.2f);
        }
}

TEST(ExtremeShips, DevicesThatNameNothing) {
    const ExpectedErrors errors{"Prefab is not suitable for the worm tail"};
    auto spec = Shipyard::BareHull();
    for (const auto deviceClass :
         {DeviceClass::WormTail, DeviceClass::WormTailV2, DeviceClass::Retribution, DeviceClass::EnergyShield}) {
        auto stats = ContentDevice(deviceClass);
        stats.Prefab = nullptr;
        stats.AmmunitionId = nullptr;
        spec.Devices.push_back({stats, 0});
    }
    spec.Devices.push_back(spec.Devices.back());
    spec.Devices.back().Device.DeviceClass = DeviceClass{99};

    Shipyard yard;
    const auto ship = yard.Launch(spec);
    yard.Run(1);
    // Five devices leave three systems, and the error appears as often as there are classes of
    // worm tail. The count is taken before Fight, which builds the same specification two more
    // times.
    EXPECT_EQ(ship->Systems().Count(), 3);
    EXPECT_EQ(ship->Stats().Resistance().Kinetic, 0);
    EXPECT_EQ(errors.Count("Prefab is not suitable for the worm tail"), 2);
    Fight(yard, spec, 0.2f);
}

TEST(ExtremeShips, HullsSatellitesAndDroneBays) {
    // Records with hardly more than their ids leave the rest to the defaults, while the others go
    // to the ends of size, bonus and range. Every build names both satellite builds, one for each
    // side.
    TextDatabase mod({
        R"({"ItemType": 100, "ArmorPointsPerCell": 1, "BaseEnergyPoints": 100, "BaseDroneReconstructionSpeed": 100})",
        R"({"ItemType": 6, "Id": 1})",
        R"({"ItemType": 6, "Id": 2, "ModelScale": 0.1, "ModelImage": "nowhere", "Layout": "1", "ColliderTolerance": 0,
            "Engines": [{}], "Features": {"ShipWeightBonus": -1, "EnergyBonus": -1, "ShieldBonus": -1}})",
        R"({"ItemType": 6, "Id": 3, "ModelScale": 500, "ModelImage": "brannoch_depot", "Layout": "1111", "ColliderTolerance": 1,
            "Engines": [{"Size": 1, "Position": {"x": 1e30, "y": 0}}],
            "Features": {"ShipWeightBonus": 100, "ArmorBonus": 100, "VelocityBonus": 100, "KineticResistance": -1}})",
        R"({"ItemType": 7, "Id": 1})",
        R"({"ItemType": 7, "Id": 2, "ModelScale": 100, "ModelImage": "nowhere", "Layout": "4", "Barrels": [{"Offset": 1,
            "AutoAimingArc": 360, "RotationSpeed": 1000, "Image": "nowhere", "Size": 100}]})",
        R"({"ItemType": 9, "Id": 1, "SatelliteId": 1})",
        R"({"ItemType": 9, "Id": 2, "SatelliteId": 2})",
        R"({"ItemType": 8, "Id": 1, "ShipId": 1, "LeftSatelliteBuild": 1, "RightSatelliteBuild": 2})",
        R"({"ItemType": 8, "Id": 2, "ShipId": 2, "LeftSatelliteBuild": 1, "RightSatelliteBuild": 2})",
        R"({"ItemType": 8, "Id": 3, "ShipId": 3, "LeftSatelliteBuild": 1, "RightSatelliteBuild": 2})",
        R"({"ItemType": 5, "Id": 1})",
        R"({"ItemType": 5, "Id": 2, "Range": 1000, "DamageMultiplier": 1000, "DefenseMultiplier": 1000,
            "SpeedMultiplier": 1000, "BuildExtraCycles": 100, "Capacity": 1000, "ImprovedAi": true})",
    });

    const ExpectedErrors errors{"nowhere", "Creating ship with zero armor"};
    Shipyard yard({.Seed = 1}, mod);
    for (const auto* build : mod.All<GameDatabase::ShipBuild>())
        for (const auto* bay : mod.All<GameDatabase::DroneBay>()) {
            SCOPED_TRACE(testing::Message() << "build " << build->Id.Value << ", bay " << bay->Id.Value);
            auto spec = Shipyard::Specify(*build, mod);
            // The mod's barrels name no weapon, so the platforms borrow those of a content mount.
            // Their other values, such as the arc of 360, stay as the mod sets them.
            for (auto& platform : spec.Platforms) platform.Weapons = Mount(GameDatabase::WeaponClass::Common).Weapons;
            for (const auto* drone : mod.All<GameDatabase::ShipBuild>())
                spec.DroneBays.push_back({bay->Stats, drone, 0});
            // Fight switches on every system at once, so devices of these two classes would take
            // effect from the start. They get their turn alone in the Devices test.
            for (const auto* device : Content().All<GameDatabase::Device>())
                if (device->Stats.DeviceClass != DeviceClass::Detonator &&
                    device->Stats.DeviceClass != DeviceClass::Ghost)
                    spec.Devices.push_back({device->Stats, 0});
            Fight(yard, spec, 1.5f);
        }
}

} // namespace
