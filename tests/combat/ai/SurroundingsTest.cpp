/*
 * Checks what a pilot learns about its surroundings: the ships near it, the shots about to touch
 * it, the reach of its weapons and the point to aim at. The tests place units around a ship at the
 * origin of a ProvingGround, update a list or ask a helper, and compare the answer with distances
 * and times worked out by hand. Ships there have a radius of 1 and shots one of 0.5, which decides
 * what just touches and what just misses.
 */
#include "combat/ai/AttackHelpers.h"
#include "combat/ai/Helpers.h"
#include "combat/ai/ProvingGround.h"
#include "combat/ai/TargetList.h"
#include "combat/ai/ThreatAnalyzer.h"
#include "combat/ai/ThreatList.h"
#include "combat/collision/colliders/CircleCollider.h"
#include "combat/collision/colliders/RayCastCollider.h"

#include <gtest/gtest.h>

using namespace Combat;

namespace {

std::vector<float> Places(const TargetList::Ships& ships) {
    std::vector<float> places;
    for (const auto& ship : ships) places.push_back(ship->Body().Position().X);
    return places;
}

struct Stealth : ShipEffect {
    void UpdatePhysics(Ship&, float) override {}
    void ModifyFeatures(FeaturesData& data) override { data.TargetPriority = TargetPriority::None; }
};

} // namespace

TEST(TargetList, KeepsTheFiveNearestBesideTheMainTarget) {
    ProvingGround field;
    auto& ship = field.AddAlly();
    auto& mainTarget = field.AddEnemy({.Position = {3, 0}});
    for (const float x : {50, 10, 40, 30, 20}) field.AddEnemy({.Position = {x, 0}});
    field.AddShip({UnitClass::Decoy, UnitSide::Enemy}, {.Position = {7, 0}});
    field.AddDrone(ship, {.Position = {-5, 0}});
    field.AddAlly({.Position = {-10, 0}});

    TargetList list;
    list.Update(0, ship, &mainTarget);
    EXPECT_EQ(Places(list.Allies()), std::vector{-10.0f});

    field.AddDrone(mainTarget, {.Position = {5, 0}});
    list.Update(0.5f, ship, &mainTarget);
    // Half a second after the first update the list is still the old one, without the new drone.
    // The main target at 3 and the decoy at 7 aren't in it either.
    EXPECT_EQ(Places(list.Enemies()), (std::vector<float>{50, 10, 40, 30, 20}));
    list.Update(0.5f, ship, &mainTarget);
    // A full second has passed, and the drone at 5 takes the slot of the farthest ship, while the
    // others keep theirs.
    EXPECT_EQ(Places(list.Enemies()), (std::vector<float>{5, 10, 40, 30, 20}));
}

TEST(ThreatList, HoldsWhatWillTouchTheShipWithinFiveSeconds) {
    // The radii add up to 1.5, so an offset of 1.5 still touches and 1.6 doesn't. The first shot
    // needs 10 / 5 = 2 seconds. The slow one needs 10 / 2 = 5, which is already too long, and the
    // far one is left out although it would need just 0.4.
    const struct {
        Vector2 Position;
        Vector2 Velocity;
        float TimeToHit;
    } cases[] = {
        {{10, 1.5f}, {-5, 0}, 2},
        {{10, 1.6f}, {-5, 0}, ThreatList::NoHit}, // It misses.
        {{10, 0}, {-2, 0}, ThreatList::NoHit},    // It is too slow.
        {{20, 0}, {-50, 0}, ThreatList::NoHit},   // It is too far.
        {{5, 0}, {5, 0}, ThreatList::NoHit},      // It has passed.
        {{1, 0}, {0, 0}, ThreatList::NoHit},
    };
    for (const auto& test : cases) {
        ProvingGround field;
        auto& ship = field.AddAlly();
        field.AddShot({.Position = test.Position, .Velocity = test.Velocity});
        // This ship would arrive within a second and hide the expected time if IsThreat let ships
        // through.
        field.AddEnemy({.Position = {0, 5}, .Velocity = {0, -5}});
        field.AddShot({.Position = {0, 5}, .Velocity = {0, -5}}, UnitClass::BackgroundObject); // It lies far below.
        ThreatList list;
        list.Update(ship, ThreatAnalyzer::IsThreat);
        EXPECT_EQ(list.TimeToHit(), test.TimeToHit) << &test - cases;
        EXPECT_EQ(list.Units().size(), test.TimeToHit < ThreatList::NoHit) << &test - cases;
    }
}

TEST(ThreatList, HoldsBeamsAndAurasThatCoverTheShip) {
    ProvingGround field;
    auto& ship = field.AddAlly();
    auto& enemy = field.AddEnemy({.Position = {0, 10}, .Rotation = 270});
    ThreatList list;
    const auto isCovered = [&] {
        list.Update(ship, ThreatAnalyzer::IsThreat);
        return list.TimeToHit() == 0;
    };

    auto& aura = field.AddShot({.Parent = &enemy.Body()}, UnitClass::AreaOfEffect).AddCollider<CircleCollider>();
    // The enemy is 10 away, so the aura is measured to the ship's centre, and the ship's radius of
    // 1 doesn't count.
    aura.SetMaxRange(10.1f);
    EXPECT_TRUE(isCovered());
    aura.SetMaxRange(9.9f);
    EXPECT_FALSE(isCovered());

    field.AddShot({.Parent = &enemy.Body()}, UnitClass::AreaOfEffect).AddCollider<RayCastCollider>().SetMaxRange(15);
    field.Run(0.04f);
    EXPECT_TRUE(isCovered());
    enemy.Body().Turn(290);
    EXPECT_FALSE(isCovered());
}

TEST(AiHelpers, RangesLeaveOutSpecialWeaponsAndDirectionsFoldToTheFront) {
    ProvingGround field;
    auto& ship = field.AddAlly();
    field.Arm(ship, {.Effect = BulletEffectType::Special, .Range = 50, .MountAngle = 180});
    EXPECT_EQ(Helpers::ShipAvgRange(ship), 0);
    field.Arm(ship, {.Range = 20, .MountAngle = 100});
    field.Arm(ship, {.Range = 10, .MountAngle = -30});
    EXPECT_EQ(Helpers::ShipMaxRange(ship), 20);
    EXPECT_EQ(Helpers::ShipMinRange(ship), 10);
    EXPECT_EQ(Helpers::ShipAvgRange(ship), 15);
    EXPECT_EQ(Helpers::AverageWeaponDirection(ship), 50);
}

TEST(AiHelpers, ProjectilesLeadAndStealthHidesFromEnemiesOnly) {
    using GameDatabase::AiBulletBehavior;
    ProvingGround field;
    auto& ship = field.AddAlly();
    field.Arm(ship, {.Range = 20});
    const auto& weapon = *ship.Systems().As<Weapon>(0);
    auto& crossing = field.AddEnemy({.Position = {16, 0}, .Velocity = {0, 12}});
    auto& fleeing = field.AddEnemy({.Position = {-20.7f, 0}, .Velocity = {-5, 0}});
    // The bullet has to keep up with 12 across, which leaves sqrt(20 * 20 - 12 * 12) = 16 forward.
    // It meets the ship after 1 second at {16, 12}, exactly 20 away.
    EXPECT_NEAR(AttackHelpers::TryGetTarget(weapon, ship, &crossing).value().Y, 12, 0.01f);
    EXPECT_FALSE(AttackHelpers::TryGetTarget(weapon, ship, &fleeing));
    // As a beam the same weapon aims at where the ship is now, though its centre lies beyond 20.
    EXPECT_EQ(AttackHelpers::TryGetTarget(weapon, ship, &fleeing, AiBulletBehavior::Beam), fleeing.Body().Position());

    auto& near = field.AddEnemy({.Position = {0, 8.9f}});
    auto& far = field.AddEnemy({.Position = {0, -9.1f}});
    for (auto* hidden : {&near, &far}) hidden->AddEffect(std::make_unique<Stealth>());
    field.Run(0.02f);
    EXPECT_TRUE(AttackHelpers::TryGetTarget(weapon, ship, &near));
    // A hidden ship is found at 8.9 and lost at 9.1, so the limit lies between them.
    EXPECT_FALSE(AttackHelpers::TryGetTarget(weapon, ship, &far));
    // The two are 18 apart, but on the same side.
    EXPECT_FALSE(AttackHelpers::CantDetectTarget(near, &far));
}
