/*
 * Checks the classic pilots, from the choice of a strategy to the orders for thrust, course,
 * weapons and devices. The tests set up a ProvingGround, hand a ship to a pilot that they create
 * themselves, and let Fly alternate between the pilot and the field. They then read the ship's
 * controls, the pilot's status or the list of fired blanks. The bench engine doesn't move a ship,
 * so the expected times follow from the chosen distances and from weapons that fire once a second
 * with bullets at a speed of 20.
 */
#include "combat/ai/classic/Clone.h"
#include "combat/ai/classic/Computer.h"
#include "combat/ai/classic/Drone.h"
#include "combat/ai/classic/Starbase.h"
#include "combat/ai/classic/strategies/ShipStrategies.h"
#include "combat/ai/ProvingGround.h"

#include <gtest/gtest.h>

#include <set>

using namespace Combat;
using namespace Combat::Classic;
using Constructor::DroneBehaviour;
using GameDatabase::AiBulletBehavior;
using GameDatabase::DeviceClass;
using GameDatabase::WeaponClass;

TEST(ClassicStrategies, TheChoiceFollowsRangeLevelAndDevices) {
    using enum StrategyType;
    ProvingGround field;
    auto& ship = field.AddAlly();
    auto& enemy = field.AddEnemy({.Position = {30, 0}});
    const auto choices = [&](int level) {
        std::set<StrategyType> types;
        // The choice is partly random, so a hundred draws collect the strategies that can come up
        // at this level.
        for (int i = 0; i < 100; ++i) types.insert(SelectStrategy(ship, enemy, level, field.Scene().Random()));
        return types;
    };

    EXPECT_EQ(choices(50), std::set{CloseRange});
    field.Arm(ship, {.Range = 30});
    field.Arm(enemy, {.Range = 10});
    EXPECT_EQ(choices(20), std::set{LongRange});
    EXPECT_EQ(choices(19), std::set{CloseRange});
    EXPECT_EQ(choices(104), std::set{CloseRange});
    field.Install(ship, DeviceClass::Fortification);
    EXPECT_EQ(choices(50), (std::set{LongRange, Ramming}));
    // The enemy's top speed is still 10, so the ship is now the slower one, and ramming drops out.
    ship.SetEngine(std::make_unique<ProvingGround::BenchEngine>(7));
    EXPECT_EQ(choices(50), std::set{LongRange});
}

TEST(ClassicComputer, ClosesInFiresAndCoastsWhenTheEnemyIsGone) {
    ProvingGround field;
    auto& ship = field.AddAlly();
    auto& enemy = field.AddEnemy({.Position = {-30, 20}});
    const Constructor::EngineStats engine(2, 2, 10, 10, Content().Settings<GameDatabase::ShipSettings>());
    // The bench engine would leave the ship 36 away from its enemy, out of reach for a gun with a
    // range of 20.
    ship.SetEngine(std::make_unique<ShipEngine>(engine, engine));
    const auto& gun = field.Arm(ship, {.Range = 20});
    field.Arm(ship, {.Bullet = AiBulletBehavior::Harpoon, .Effect = BulletEffectType::Special});

    Computer pilot(ship, 100, false);
    for (int seconds = 0; seconds < 30 && gun.Fired.empty(); ++seconds) field.Fly(pilot, 1);
    EXPECT_FALSE(gun.Fired.empty());

    enemy.Vanish();
    field.Fly(pilot, 0.02f);
    EXPECT_EQ(ship.Controls().Throttle(), 0);
    EXPECT_FALSE(ship.Controls().Course());
}

TEST(ClassicComputer, APoorPilotFiresOnlyPartOfTheTime) {
    for (const auto& [level, shots] : {std::pair{-1, 0}, {0, 2}, {10, 4}, {30, 10}}) {
        ProvingGround field;
        auto& ship = field.AddAlly();
        field.AddEnemy({.Position = {8, 0}});
        const auto& gun = field.Arm(ship, {});
        Computer pilot(ship, level, false);
        // There is room for ten shots at one a second, the first at the start and the last after 9
        // seconds. The enemy stands straight ahead and within range, so a smaller number is due to
        // the pilot's level.
        field.Fly(pilot, 9.9f);
        EXPECT_EQ(std::ssize(gun.Fired), shots) << level;
    }
}

TEST(ClassicComputer, ReleasesAChargeWhenItIsFull) {
    for (const auto effect : {BulletEffectType::Common, BulletEffectType::Special}) {
        ProvingGround field;
        auto& ship = field.AddAlly();
        field.AddEnemy({.Position = {8, 0}});
        const auto& gun = field.Arm(ship, {.Class = WeaponClass::RequiredCharging, .Effect = effect});
        Computer pilot(ship, 100, false);
        // The charge takes a second, so after 0.9 seconds the pilot must still be holding it, and
        // by 1.1 it must have let go.
        field.Fly(pilot, 0.9f);
        EXPECT_TRUE(gun.Fired.empty());
        field.Fly(pilot, 0.2f);
        EXPECT_EQ(gun.Fired.size(), 1);
    }
}

TEST(ClassicComputer, GuidesABulletUntilItHasPassedTheEnemy) {
    ProvingGround field;
    auto& ship = field.AddAlly();
    field.AddEnemy({.Position = {10, 0}});
    const auto& gun = field.Arm(ship, {.Class = WeaponClass::Manageable});
    Computer pilot(ship, 100, false);
    // At a speed of 20 the bullet has flown 8 at most and is still short of the enemy at 10.
    field.Fly(pilot, 0.4f);
    ASSERT_EQ(gun.Fired.size(), 1);
    EXPECT_TRUE(gun.Fired[0]->IsActive());
    field.Fly(pilot, 0.3f);
    // By now it has had time to fly up to 14 and pass the enemy. Its lifetime is 5, so it hasn't
    // simply run out.
    EXPECT_FALSE(gun.Fired[0]->IsActive());
}

TEST(ClassicComputer, UsesDevicesByItsLevel) {
    // Pairs of rows enclose a threshold: an energy shield is used at level 51 but not at 50, and a
    // detonator with 0.2 of the armor left but not with 0.3.
    const struct {
        DeviceClass Device;
        int Level;
        float Armor;
        bool IsUsed;
    } cases[] = {
        {DeviceClass::EnergyShield, 50, 1, false},  {DeviceClass::EnergyShield, 51, 1, true},
        {DeviceClass::Ghost, 51, 1, true},          {DeviceClass::PartialShield, 19, 1, false},
        {DeviceClass::PartialShield, 20, 1, true},  {DeviceClass::Decoy, 29, 1, false},
        {DeviceClass::Decoy, 30, 1, true},          {DeviceClass::SuperStealth, 0, 1, true},
        {DeviceClass::ClonningCenter, 0, 1, true},  {DeviceClass::Detonator, 0, 0.3f, false},
        {DeviceClass::Detonator, 0, 0.2f, true},    {DeviceClass::Accelerator, 0, 1, true},
        {DeviceClass::RepairBot, 100, 0.5f, false}, // not under fire
    };
    for (const auto& test : cases) {
        ProvingGround field;
        auto& ship = field.AddAlly();
        field.Install(ship, test.Device);
        field.SetFraction(ship.Stats().Armor, test.Armor);
        field.Arm(field.AddEnemy({.Position = {8, 0}, .Velocity = {-7, 0}}), {.Bullet = AiBulletBehavior::Homing});
        // The shot is 3 away at a speed of 10, so a device that answers a threat has its reason in
        // the single update below.
        field.AddShot({.Position = {3, 0}, .Velocity = {-10, 0}});
        Computer(ship, test.Level, false).Update(0.02f, {});
        EXPECT_EQ(ship.Controls().Systems().GetState(0), test.IsUsed) << &test - cases;
    }
}

TEST(ClassicComputer, TheAutopilotWaitsTwoSecondsForThePlayer) {
    ProvingGround field;
    auto& ship = field.AddAlly();
    field.AddEnemy({.Position = {0, 30}});
    Computer autopilot(ship, 100, true);
    // The second round starts with the autopilot in charge, so it also shows that a new course
    // from the player sends it back to waiting.
    for (int i = 0; i < 2; ++i) {
        ship.Controls().SetCourse(200);
        field.Fly(autopilot, 1.9f);
        EXPECT_EQ(autopilot.Status(), ControllerStatus::Idle);
        EXPECT_EQ(ship.Controls().Course(), 200);
        field.Fly(autopilot, 0.3f);
        EXPECT_EQ(autopilot.Status(), ControllerStatus::Active);
        EXPECT_NE(ship.Controls().Course(), 200);
    }
}

TEST(ClassicComputer, TheAutopilotTakesItsOwnOrdersBackWhenThePlayerComes) {
    ProvingGround field;
    auto& ship = field.AddAlly();
    field.Arm(ship, {});
    field.AddEnemy({.Position = {8, 0}});
    Computer autopilot(ship, 100, true);
    auto& controls = ship.Controls();
    const auto isFiring = [&] { return controls.Systems().GetState(0); };
    // The wait for the player has to pass first, and 500 steps of 0.02 give the autopilot 10
    // seconds to get to its first shot.
    for (int i = 0; i < 500 && !isFiring(); ++i) field.Fly(autopilot, 0.02f);
    ASSERT_TRUE(isFiring());

    controls.SetThrottle(0.5f);
    autopilot.Update(0.02f, {});
    EXPECT_FALSE(isFiring());
    EXPECT_EQ(controls.Course(), std::nullopt);
    EXPECT_EQ(controls.Throttle(), 0.5f) << "That is the player's own";
}

TEST(ClassicDrone, AttacksAnEnemyThatItSawComingIntoRange) {
    for (const auto behaviour : {DroneBehaviour::Aggressive, DroneBehaviour::Defensive}) {
        ProvingGround field;
        auto& drone = field.AddDrone(field.AddAlly(), {.Position = {4, 0}});
        auto& enemy = field.AddEnemy({.Position = {13.5f, 0}});
        const auto& gun = field.Arm(drone, {});
        Drone pilot(drone, 3, behaviour, false);
        field.Fly(pilot, 0.2f);
        // The enemy is 9.5 from the drone and the gun reaches 10, so it is the pilot that holds
        // its fire.
        EXPECT_TRUE(gun.Fired.empty());
        enemy.Body().Move({12, 0});
        field.Fly(pilot, 5.2f);
        EXPECT_FALSE(gun.Fired.empty());
    }
}

TEST(ClassicDrone, RepairsItsMothershipOnceThatIsLeftAlone) {
    ProvingGround field;
    auto& mothership = field.AddAlly();
    auto& drone = field.AddDrone(mothership, {.Position = {-4, 0}});
    const auto& beam = field.Arm(drone, {.Bullet = AiBulletBehavior::Beam, .Effect = BulletEffectType::Repair});
    Drone pilot(drone, 10, DroneBehaviour::Defensive, true);
    field.Fly(pilot, 2);
    // The hit ignores the shield, so that it goes to the armor and leaves something to repair.
    mothership.Affect({.KineticDamage = mothership.Stats().Armor.MaxValue() / 2, .IgnoresShield = true}, nullptr);
    field.Fly(pilot, 0.9f);
    // The drone waits for about a second after the hit: there is nothing by 0.9 seconds and one
    // shot by 1.2.
    EXPECT_TRUE(beam.Fired.empty());
    field.Fly(pilot, 0.3f);
    EXPECT_EQ(beam.Fired.size(), 1);
}

TEST(ClassicClone, HuntsAtAnyDistanceAndLeavesOnlyWithAnOriginalThatRetreats) {
    for (const bool retreats : {false, true}) {
        ProvingGround field;
        auto& original = field.AddAlly();
        auto& clone = field.AddDrone(original, {.Position = {4, 0}});
        field.AddEnemy({.Position = {90, 0}});
        Clone pilot(clone);
        field.Fly(pilot, 0.02f);
        EXPECT_EQ(clone.Controls().Course(), 0);
        EXPECT_EQ(clone.Controls().Throttle(), 1);

        // Both ways remove the original, but Vanish makes it leave, while a fraction of -1 takes
        // twice the whole armor and destroys it.
        retreats ? original.Vanish() : field.SetFraction(original.Stats().Armor, -1);
        field.Fly(pilot, retreats ? 0.02f : 1);
        EXPECT_FALSE(original.IsActive());
        EXPECT_EQ(pilot.Status() == ControllerStatus::Dead, retreats);
    }
}

TEST(ClassicStarbase, FiresToAllSidesInCombatOnly) {
    for (const bool combatMode : {false, true}) {
        ProvingGround field;
        auto& base = field.AddAlly();
        field.AddEnemy({.Position = {8, 0}});
        field.AddEnemy({.Position = {-8, 0}});
        const auto& front = field.Arm(base, {.Class = WeaponClass::Manageable});
        const auto& rear = field.Arm(base, {.Effect = BulletEffectType::Special, .MountAngle = 180});
        const auto& side = field.Arm(base, {.MountAngle = 90});
        Starbase gunner(base, combatMode);
        field.Fly(gunner, 0.2f);
        // In combat one shot is due from both guns that have an enemy before them, as 0.2 seconds
        // are too short for a second one. The bool counts as 1 or 0.
        EXPECT_EQ(front.Fired.size(), combatMode);
        EXPECT_EQ(rear.Fired.size(), combatMode);
        EXPECT_TRUE(side.Fired.empty());
    }
}
