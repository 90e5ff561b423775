/*
 * Covers what a ship does apart from its movement: resources, damage, systems and their buttons,
 * retreat, ownership and aiming. ShipTest holds a field with one player's ship, and each test adds
 * the pools, effects or enemies it needs. Damage passes from the shield through the resistance to
 * the armor, and effects change features and resistance from outside the ship. State that the ship
 * updates by itself is checked after the field has run for a while.
 */
#include "combat/Battlefield.h"
#include "combat/weapons/AutoAimingPlatform.h"

#include <gtest/gtest.h>

using namespace Combat;

namespace {

struct Stealth : ShipEffect {
    void UpdatePhysics(Ship&, float) override {}
    void ModifyFeatures(FeaturesData& data) override { data.TargetPriority = TargetPriority::None; }
};

struct ShipTest : testing::Test {
    System& AddSystem(int key) {
        Player->AddSystem(std::make_unique<System>(key, Common::SpriteId{}));
        // The systems are held by pointer, so this reference stays valid when more of them are
        // added.
        return *Player->Systems().All().back();
    }

    Battlefield Field;
    // Has to follow Field, which is used to make it.
    std::shared_ptr<Ship> Player = Field.AddHull(UnitSide::Player, {1, 0});
};

TEST(ResourcePool, RechargesOnlyAfterItsDelay) {
    auto pool = ResourcePool::Energy(100, 10, 2);
    EXPECT_TRUE(pool.TryTake(30));
    EXPECT_FALSE(pool.TryTake(71));
    pool.Update(1.5f);
    EXPECT_FLOAT_EQ(pool.Value(), 70);
    pool.Update(1);
    // Of the 2.5 seconds since the last use, 2 are the delay, and the remaining half second brings
    // 5. The refused attempt took nothing and didn't start the delay anew.
    EXPECT_FLOAT_EQ(pool.Value(), 75);
    // A negative amount refills the pool. Only 25 fit, and the result is what was really taken, so
    // it is negative too.
    EXPECT_FLOAT_EQ(pool.Take(-40), -25);
    EXPECT_FLOAT_EQ(pool.Take(150), 100);
    EXPECT_FALSE(pool.TryTake(0));
}

TEST_F(ShipTest, DamageGoesThroughTheShieldAndThenTheResistance) {
    struct Plating : Stealth {
        void ModifyResistance(Resistance& resistance) const override { resistance.Kinetic = 0.5f; }
    };
    auto& stats = Player->Stats();
    stats.Armor = ResourcePool::HitPoints(100);
    stats.Shield = ResourcePool::Energy(30, 0, 0);
    Player->AddEffect(std::make_unique<Plating>());
    const auto enemy = Field.AddHull(UnitSide::Enemy, {20, 0});
    auto& counts = enemy->Stats().Performance.emplace();

    Player->Affect({.KineticDamage = 100}, enemy.get());
    EXPECT_FLOAT_EQ(stats.Shield.Value(), 0);
    // The shield stops 30 of 100, and half of the other 70 gets through the plating: 100 - 35 =
    // 65.
    EXPECT_FLOAT_EQ(stats.Armor.Value(), 65);
    Player->Affect({.KineticDamage = 1000}, enemy.get());
    Player->Affect({.Repair = 50}, enemy.get());
    EXPECT_FALSE(stats.IsAlive());
    // Only armor that was there to lose is counted, 35 and then 65, not the 1000 of the last hit.
    EXPECT_FLOAT_EQ(counts.TotalArmorDamageDealt, 100);
    EXPECT_EQ(counts.TotalKills, 1);
}

TEST_F(ShipTest, AStreamOfDamageShowsAsOneNumberAndNoneOnceTheSceneCloses) {
    std::vector<float> shown;
    Player->Stats().Shield = ResourcePool::Energy(1000, 0, 0);
    Player->Stats().DamageIndicator.emplace([&](float amount, Common::Color) { shown.push_back(amount); }, 1);
    for (int i = 0; i < 20; ++i) {
        Player->Affect({.HeatDamage = 0.5f}, nullptr);
        Field.Run(0.02f);
    }
    Field.Run(0.3f);
    Player->Affect({.HeatDamage = 3}, nullptr);
    Field.Scene().Clear();
    // Twenty hits of 0.5 are shown as one sum. The last hit of 3 is still waiting when the scene
    // is cleared, and is dropped.
    EXPECT_EQ(shown, std::vector<float>{10});
}

TEST_F(ShipTest, SystemsFollowTheirButtonOrTheEnergy) {
    const auto& manual = AddSystem(2);
    const auto& always = AddSystem(-1);
    const auto& thrifty = AddSystem(-3);
    AddSystem(0);
    AddSystem(2);
    // Systems are grouped by key in rising order: index 3 has key 0, and indices 0 and 4 share key
    // 2. Those with negative keys get no button.
    EXPECT_EQ(Player->Systems().GetKeyBindings(), (std::vector<std::vector<int>>{{3}, {0, 4}}));

    Player->Stats().Energy = ResourcePool::Energy(100, 0, 0);
    Field.Run(0.04f);
    EXPECT_TRUE(!manual.Active && always.Active && thrifty.Active);
    // The argument is the index of the system, not its key. The energy left is 19 of 100, too
    // little for the system with key -3, while the one with -1 carries on.
    Player->Controls().SetSystem(0, true);
    Player->Stats().Energy.Take(81);
    Field.Run(0.02f);
    EXPECT_TRUE(manual.Active && always.Active && !thrifty.Active);
}

TEST_F(ShipTest, ARetreatingShipUsesNothingAndVanishesUnharmed) {
    const auto& system = AddSystem(-1);
    std::string events;
    UnitTriggers triggers;
    triggers.AddEffect(ConditionType::OnActivate, [&] { events += "start "; });
    triggers.AddEffect(ConditionType::OnDeactivate, [&] { events += "jump"; });
    Player->Triggers().AddAction(ConditionType::OnDestroy, [&] { events += "explosion"; });
    Player->AddEffect(std::make_unique<ShipRetreatEffect>(7, std::move(triggers)));

    Field.Run(6.9f);
    EXPECT_TRUE(Player->IsActive() && !system.Active);
    Field.Run(0.2f);
    EXPECT_EQ(Player->State(), UnitState::Inactive);
    EXPECT_EQ(events, "start jump");
}

TEST_F(ShipTest, ADroneFightsForItsOwnerAndOwnersFormNoCircle) {
    const auto drone = Field.AddHull({UnitClass::Drone, UnitSide::Undefined, Player.get()}, {.Position = {5, 0}});
    const auto second = Field.AddHull({UnitClass::Drone, UnitSide::Undefined, drone.get()}, {.Position = {9, 0}});
    EXPECT_EQ(second->GetOwnerShip(), Player.get());
    // The second drone already belongs to the first, so this would close a circle, and the search
    // for the owning ship would find no end.
    EXPECT_FALSE(drone->SetOwner(second.get()));

    drone->Vanish();
    Field.Run(0.04f);
    EXPECT_EQ(drone->Owner(), nullptr);
    // The side came from the player through the first drone, and it stays after that drone is
    // gone.
    EXPECT_EQ(second->Side(), UnitSide::Player);
}

TEST_F(ShipTest, ATurretTurnsWithinItsArcAndDropsATargetThatHides) {
    auto& turret = Player->AddPlatform(std::make_unique<AutoAimingPlatform>(
        *Player, *Player, AutoAimingPlatform::Options{.Rotation = 10, .MaxAngle = 30, .HasTurret = true}));
    const auto enemy = Field.AddHull(UnitSide::Enemy, {1, 10});
    turret.Aim({.WeaponRange = 20});
    Field.Run(1);
    EXPECT_EQ(turret.ActiveTarget(), enemy.get());
    // The target is straight up, at 90 degrees, but the turret rests at 10 and may turn by 30, so
    // it stops at 40. The ship would have to turn by the missing 50.
    EXPECT_NEAR(turret.Body().WorldRotation(), 40, 0.01f);
    EXPECT_NEAR(turret.RequiredShipCourseCorrection({1, 10}), 50, 0.01f);

    enemy->AddEffect(std::make_unique<Stealth>());
    Field.Run(1);
    EXPECT_EQ(turret.ActiveTarget(), nullptr);
    EXPECT_NEAR(turret.Body().WorldRotation(), 10, 0.01f);
}

} // namespace
