#include "combat/devices/oneshot/CloningDevice.h"
#include "combat/devices/SystemQueries.h"
#include "combat/objects/companions/Decoy.h"
#include "combat/objects/companions/RepairBot.h"
#include "combat/objects/tails/TailSegment.h"
#include "combat/Shipyard.h"

#include <gtest/gtest.h>

#include <map>

using namespace Combat;
using GameDatabase::DeviceClass;
using GameDatabase::DeviceStats;
using GameDatabase::WeaponClass;

namespace {

constexpr float Step = Scene::StepLength;
constexpr Vector2 Start = Shipyard::Start;

// The player's bare hull with these weapons and devices, in this order, each on a key.
struct Trial : Shipyard {
    explicit Trial(const std::vector<DeviceStats>& devices, const std::vector<WeaponClass>& weapons = {})
        : Stats(devices.front()) {
        auto spec = BareHull();
        for (const auto weapon : weapons) spec.Platforms.push_back(Mount(weapon));
        for (const auto& device : devices)
            (device.DeviceClass == DeviceClass::ClonningCenter ? spec.CloningCenters : spec.Devices)
                .push_back({device, 0});
        Ship = Launch(spec);
    }

    void Hold(float seconds, int system = 0) {
        Ship->Controls().SetSystem(system, true);
        Run(seconds);
    }
    void Release(float seconds, int system = 0) {
        Ship->Controls().SetSystem(system, false);
        Run(seconds);
    }
    void Tap(int system = 0) {
        Hold(Step, system);
        Release(Step, system);
    }

    // A shot of 20 from this side of the ship. The answer is the armour that it costs.
    float ShootFrom(Vector2 direction) {
        const float before = Armor();
        Shoot(Body().Position() + direction * 6, direction * -15, {.KineticDamage = 20});
        Run(0.6f);
        return before - Armor();
    }

    std::shared_ptr<Combat::Ship> AddEnemy(Vector2 offset) {
        return Launch(BareHull(), UnitSide::Enemy, Start + offset);
    }
    void Kill() { Ship->Affect({.Effects = CollisionEffect::Destroy}, nullptr); }

    Combat::Body& Body() const { return Ship->Body(); }
    float Armor() const { return Ship->Stats().Armor.Value(); }
    float Energy() const { return Ship->Stats().Energy.Value(); }
    bool IsHidden() const { return Ship->Features().TargetPriority() == TargetPriority::None; }

    const DeviceStats Stats; // of the first device
    std::shared_ptr<Combat::Ship> Ship;
};

constexpr Vector2 Front{1, 0};
constexpr Vector2 Rear{-1, 0};

void ExpectHidden(Trial& trial, bool survivesAHit) {
    trial.Tap();
    trial.Run(1);
    EXPECT_TRUE(trial.IsHidden());
    EXPECT_NEAR(trial.Ship->Features().Opacity(), 0.4, 0.01);
    EXPECT_NEAR(trial.ShootFrom(Front), 20, 0.01);
    EXPECT_EQ(trial.IsHidden(), survivesAHit);
}

void ExpectProtectiveTail(Trial& trial) {
    trial.Run(1);
    EXPECT_EQ(trial.All<TailSegment>().size(), static_cast<std::size_t>(trial.Stats.Size));
    for (const auto& segment : trial.All<TailSegment>()) EXPECT_LT(segment->Body().Position().X, Start.X);
    EXPECT_NEAR(trial.ShootFrom(Front), 0, 0.01);
}

void ExpectHarmAfterDeath(Trial& trial) {
    const auto enemy = trial.AddEnemy({0, trial.Body().Scale() * 1.1f});
    trial.Kill();
    trial.Run(3);
    EXPECT_LT(enemy->Stats().Armor.Value(), 99);
}

void ExpectJump(Trial& trial) {
    trial.Hold(1);
    EXPECT_NEAR(Distance(trial.Body().Position(), Start + Front * trial.Stats.Range), 0, 1);
    EXPECT_NEAR(trial.Body().Velocity().Length(), 0, 0.01);
    EXPECT_NEAR(trial.Energy(), 100 - trial.Stats.EnergyConsumption, 0.01);
}

// For each class, what a player buys it for.
const std::map<DeviceClass, void (*)(Trial&)> Purposes{
    {DeviceClass::Accelerator,
     [](Trial& trial) {
         trial.Run(Step);
         const float topSpeed = trial.Ship->Engine().MaxVelocity();
         trial.Hold(8);
         EXPECT_GT(trial.Body().Velocity().X, 1.2f * topSpeed);
         EXPECT_NEAR(trial.Energy(), 92, 0.1) << "With engines that need no energy it still costs 1 a second";
     }},
    {DeviceClass::Decoy,
     [](Trial& trial) {
         trial.Tap();
         const auto decoys = trial.All<Decoy>();
         EXPECT_EQ(decoys.size(), static_cast<std::size_t>(trial.Stats.Power));
         for (const auto& decoy : decoys) {
             EXPECT_LT(decoy->Body().Velocity().X, 0);
             EXPECT_EQ(decoy->Features().TargetPriority(), TargetPriority::High);
         }
         trial.Hit(*decoys.at(0), {.HeatDamage = 10});
         EXPECT_TRUE(decoys[0]->IsActive());
         trial.Hit(*decoys[0], {.HeatDamage = 0.1f});
         EXPECT_FALSE(decoys[0]->IsActive());
         trial.Run(trial.Stats.Lifetime * 1.25f);
         EXPECT_EQ(trial.Scene().Ships().size(), 1u);
     }},
    {DeviceClass::EnergyShield,
     [](Trial& trial) {
         trial.Hold(1);
         EXPECT_EQ(trial.ShootFrom(Rear), 0);
         EXPECT_NEAR(trial.Energy(), 100 - trial.Stats.EnergyConsumption - 20 / trial.Stats.Power, 0.01);
         trial.Release(0.1f);
         EXPECT_NEAR(trial.ShootFrom(Rear), 20, 0.01);
     }},
    {DeviceClass::Ghost,
     [](Trial& trial) {
         trial.Hold(0.1f);
         EXPECT_EQ(trial.ShootFrom(Front), 0);
         trial.Run(trial.Stats.Lifetime);
         EXPECT_NEAR(trial.ShootFrom(Front), 20, 0.01);
     }},
    {DeviceClass::GravityGenerator,
     [](Trial& trial) {
         const auto enemy = trial.AddEnemy({0, 6});
         trial.Hold(0.2f);
         EXPECT_GT(enemy->Body().Velocity().Y, 1);
     }},
    {DeviceClass::PartialShield,
     [](Trial& trial) {
         trial.Hold(0.1f);
         EXPECT_EQ(trial.ShootFrom(Front), 0);
         for (int shot = 0; shot < 8; ++shot) { // Some reach the shield and the hull behind it in one step.
             trial.Shoot(trial.Body().Position() + Front * (6 + 0.225f * shot), Front * -90, {.KineticDamage = 20});
             trial.Run(0.2f);
         }
         EXPECT_EQ(trial.Armor(), 100);
         EXPECT_NEAR(trial.ShootFrom(Rear), 20, 0.01);
     }},
    {DeviceClass::PointDefense,
     [](Trial& trial) {
         trial.Hold(1);
         EXPECT_EQ(trial.ShootFrom(Rear), 0);
         EXPECT_NEAR(trial.Energy(), 100 - 2 * trial.Stats.EnergyConsumption, 0.01);
     }},
    {DeviceClass::RepairBot,
     [](Trial& trial) {
         trial.Ship->Affect({.KineticDamage = 50}, nullptr);
         trial.Hold(1.9f);
         EXPECT_NEAR(trial.Armor(), 50, 0.01);
         trial.Hold(2);
         EXPECT_NEAR(trial.Armor(), 50 + trial.Stats.Power, 0.2);
         trial.Release(2);
         EXPECT_TRUE(trial.All<RepairBot>().empty());
     }},
    {DeviceClass::Detonator,
     [](Trial& trial) {
         const auto enemy = trial.AddEnemy({0, 4});
         trial.Tap();
         trial.Run(trial.Stats.Lifetime - 0.1f);
         EXPECT_TRUE(trial.Ship->IsActive());
         trial.Run(0.3f);
         EXPECT_EQ(trial.Ship->State(), UnitState::Destroyed);
         EXPECT_LT(enemy->Stats().Armor.Value(), 50);
     }},
    {DeviceClass::Stealth, [](Trial& trial) { ExpectHidden(trial, false); }},
    {DeviceClass::SuperStealth, [](Trial& trial) { ExpectHidden(trial, true); }},
    {DeviceClass::Teleporter, ExpectJump},
    {DeviceClass::TeleporterV2,
     [](Trial& trial) {
         trial.AddEnemy(Front * 10);
         ExpectJump(trial);
     }},
    {DeviceClass::Brake,
     [](Trial& trial) {
         const auto other = trial.Launch(Shipyard::BareHull(), UnitSide::Player, {0, 30});
         for (const auto& ship : {trial.Ship, other}) ship->Body().ApplyAcceleration({5, 0});
         trial.Run(2);
         EXPECT_LT(trial.Body().Velocity().X, other->Body().Velocity().X / 2);
     }},
    {DeviceClass::Fortification,
     [](Trial& trial) {
         trial.Hold(0.1f);
         EXPECT_NEAR(trial.ShootFrom(Front), 20 * (1 - trial.Stats.Power / 100), 0.01);
     }},
    {DeviceClass::ToxicWaste, ExpectHarmAfterDeath},
    {DeviceClass::Retribution, ExpectHarmAfterDeath},
    {DeviceClass::WormTail, ExpectProtectiveTail},
    {DeviceClass::WormTailV2, ExpectProtectiveTail},
    {DeviceClass::ClonningCenter,
     [](Trial& trial) {
         const auto& device = *trial.Ship->Systems().As<CloningDevice>(0);
         trial.Hold(0.2f * trial.Stats.Cooldown - 0.1f);
         EXPECT_FALSE(device.Clone());
         trial.Run(0.2f);
         ASSERT_TRUE(device.Clone());
         EXPECT_EQ(device.Clone()->Owner(), trial.Ship.get());
         EXPECT_EQ(device.Clone()->Systems().Count(), 0);
         device.Clone()->Affect({.Effects = CollisionEffect::Destroy}, nullptr);
         trial.Run(trial.Stats.Cooldown - 0.1f);
         EXPECT_FALSE(device.Clone());
         trial.Run(0.3f);
         EXPECT_TRUE(device.Clone());
     }},
    {DeviceClass::TimeMachine,
     [](Trial& trial) {
         trial.Kill();
         trial.Run(trial.Stats.Lifetime / 2);
         trial.Kill();
         trial.Run(trial.Stats.Lifetime);
         EXPECT_NEAR(trial.Armor(), 100, 0.01);
         trial.Kill();
         trial.Run(Step);
         EXPECT_EQ(trial.Ship->State(), UnitState::Destroyed);
     }},
    {DeviceClass::Jammer,
     [](Trial& trial) {
         trial.Run(Step);
         EXPECT_EQ(trial.Ship->Features().TargetPriority(), TargetPriority::High);
     }},
    {DeviceClass::DroneCamouflage,
     [](Trial& trial) {
         trial.Run(Step);
         EXPECT_EQ(trial.Ship->Features().ChanceToAvoidDrone(), trial.Stats.Power);
         EXPECT_EQ(trial.Ship->Features().ChanceToAvoidMissile(), 0);
     }},
    {DeviceClass::MissileCamouflage,
     [](Trial& trial) {
         trial.Run(Step);
         EXPECT_EQ(trial.Ship->Features().ChanceToAvoidDrone(), 0);
         EXPECT_EQ(trial.Ship->Features().ChanceToAvoidMissile(), trial.Stats.Power);
     }},
};

TEST(Devices, EveryDeviceOfTheContentDoesWhatItIsFor) {
    for (const auto* device : Content().All<GameDatabase::Device>()) {
        SCOPED_TRACE("device " + std::to_string(device->Id.Value));
        Trial trial({device->Stats});
        Purposes.at(device->Stats.DeviceClass)(trial);
    }
}

TEST(Devices, WhileSomeAreOnOnlyCertainSystemsCanBeUsed) {
    // The systems are a cannon, a beam, the device, an energy shield and stealth, which most devices keep cooling down.
    const std::map<DeviceClass, std::vector<bool>> allowed{
        {DeviceClass::Accelerator, {true, true, true, true, false}},
        {DeviceClass::Ghost, {false, false, true, false, true}},
        {DeviceClass::TeleporterV2, {false, true, true, false, false}},
        {DeviceClass::Detonator, {false, false, false, false, false}},
    };
    for (const auto& [deviceClass, expected] : allowed) {
        Trial trial(
            {ContentDevice(deviceClass), ContentDevice(DeviceClass::EnergyShield), ContentDevice(DeviceClass::Stealth)},
            {WeaponClass::Common, WeaponClass::Continuous});
        trial.Ship->Stats().Energy = ResourcePool::Unlimited();
        trial.Hold(0.1f, 2);

        std::vector<bool> active;
        for (const int system : {4, 3, 1, 0}) { // Stealth comes first, because a weapon restarts its cooldown.
            trial.Hold(Step, system);
            active.insert(active.begin(), trial.Ship->Systems()[system].Active);
            trial.Release(0.1f, system);
        }
        active.insert(active.begin() + 2, trial.Ship->Systems()[2].Active);
        EXPECT_EQ(active, expected) << static_cast<int>(deviceClass);
    }
}

TEST(Devices, AWeaponEndsStealthAndAShieldDoesNot) {
    Trial trial({ContentDevice(DeviceClass::SuperStealth), ContentDevice(DeviceClass::EnergyShield)},
                {WeaponClass::Common});
    trial.Tap(1);
    trial.Hold(0.2f, 2);
    EXPECT_TRUE(trial.IsHidden());

    trial.Tap(0);
    EXPECT_FALSE(trial.IsHidden());
    EXPECT_GT(trial.Ship->Systems()[1].Cooldown(), 0.99);
}

TEST(Devices, AWarpEndsSoonAfterItsKeyIsReleasedAndAShipWithATailJumpsInstead) {
    const auto warp = ContentDevice(DeviceClass::TeleporterV2);
    Trial tapped({warp});
    tapped.Tap();
    tapped.Run(1);
    EXPECT_NEAR(tapped.Body().Position().X - Start.X, 0.11f * warp.Power, Step * warp.Power);

    Trial tailed({ContentDevice(DeviceClass::WormTail), warp});
    tailed.Tap(1);
    EXPECT_NEAR(tailed.Body().Position().X - Start.X, warp.Range, 1);
    tailed.Run(1);
    EXPECT_LT(tailed.Body().Velocity().Length(), 1) << "The tail has followed, and doesn't pull the ship back";
}

TEST(Devices, AShieldPaysForDamageAndPassesOnWhatItCannotAfford) {
    struct Case {
        Impact Hit;
        float Energy;
        float Armor;
        bool StaysOn;
    };
    const Case cases[] = {
        {{.KineticDamage = 30}, 40, 100, true},
        {{.KineticDamage = 60, .HeatDamage = 20}, 0, 70, false},
        {{.KineticDamage = 60, .ShieldDamage = 30}, 0, 60, false},
        {{.EnergyDrain = 40}, 90, 100, true},
        {{.KineticDamage = 30, .IgnoresShield = true}, 100, 100, false},
    };

    auto shield = ContentDevice(DeviceClass::EnergyShield);
    shield.Power = 0.5f;
    shield.EnergyConsumption = 0;
    for (const auto& expected : cases) {
        SCOPED_TRACE(&expected - cases);
        Trial trial({shield});
        trial.Hold(0.1f);
        trial.Hit(*trial.All<AuxiliaryUnit>().at(0), expected.Hit);
        trial.Run(0.1f);
        EXPECT_NEAR(trial.Energy(), expected.Energy, 0.01);
        EXPECT_NEAR(trial.Armor(), expected.Armor, 0.01);
        EXPECT_EQ(trial.Ship->Features().Invulnerable(), expected.StaysOn);
    }
}

TEST(Devices, ARepairBotThatIsShotDownDisablesItsDeviceUntilThereIsANewOne) {
    Trial trial({ContentDevice(DeviceClass::RepairBot)});
    trial.Hold(1);
    trial.Hit(*trial.All<RepairBot>().at(0), {.EnergyDamage = 100});

    trial.Run(trial.Stats.Lifetime - 0.1f);
    EXPECT_FALSE(trial.Ship->Systems()[0].Enabled);
    EXPECT_TRUE(trial.All<RepairBot>().empty());

    trial.Run(0.5f);
    EXPECT_TRUE(trial.Ship->Systems()[0].Active);
    ASSERT_EQ(trial.All<RepairBot>().size(), 1u);
    EXPECT_TRUE(trial.All<RepairBot>()[0]->Enabled());
}

TEST(Devices, ACloneHasNineTenthsOfTheStrengthAndTheSameBonuses) {
    auto mother = Shipyard::FindSpecification(
        [](const auto& spec) { return spec.Stats.ShieldPoints() > 0 && spec.Stats.KineticResistance() > 0; });
    mother.Platforms = {Mount(WeaponClass::Common)};
    const auto clone = CloneSpecification(mother);

    using Stats = Constructor::ShipStats;
    for (const auto stat :
         {&Stats::ArmorPoints, &Stats::ShieldPoints, &Stats::ShieldRechargeRate, &Stats::KineticResistance})
        EXPECT_NEAR((clone.Stats.*stat)() / (mother.Stats.*stat)(), 0.9, 1e-4);
    for (const auto stat : {&Stats::KineticResistancePercentage, &Stats::EnergyPoints, &Stats::Weight})
        EXPECT_NEAR((clone.Stats.*stat)(), (mother.Stats.*stat)(), 1e-4);
    EXPECT_EQ(clone.Stats.ArmorMultiplier(), mother.Stats.ArmorMultiplier());
    EXPECT_FLOAT_EQ(clone.Platforms[0].Weapons[0].Stats.DamageMultiplier.Value(), 0.9f);
}

TEST(Devices, AButtonIsHeldIfAnyOfItsSystemsNeedsThat) {
    const Trial trial({ContentDevice(DeviceClass::Teleporter), ContentDevice(DeviceClass::Ghost)},
                      {WeaponClass::Common});
    EXPECT_TRUE(ShouldReleaseButtonImmediately(trial.Ship->Systems(), std::vector{0, 1}));
    EXPECT_FALSE(ShouldReleaseButtonImmediately(trial.Ship->Systems(), std::vector{0, 1, 2}));
}

} // namespace
