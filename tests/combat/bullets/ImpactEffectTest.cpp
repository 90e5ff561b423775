/*
 * Checks what a hit does to its target, its shooter and the bullet itself. Most tests fire a bolt
 * with one effect at a ship and read the resource pools and speeds afterwards. Others build a
 * collision or an impact by hand and pass it straight to an action or handler, which gives exact
 * control over contact and time.
 */
#include "combat/collision/DamageHandlers.h"
#include "combat/collision/ProgressiveDamageAction.h"
#include "combat/factories/AreaFactory.h"
#include "combat/objects/companions/RepairBot.h"
#include "combat/objects/companions/Satellite.h"
#include "combat/weapons/FiringRange.h"

using namespace Combat;

namespace {

// Friendly fire is on so that one bolt can test effects on allies and enemies alike. Its flight
// lasts 2 seconds.
std::string Bolt(const std::string& effects, int impactType = 0) {
    return Records::Ammunition(1, "'Body': {'Size': 0.5, 'Velocity': 10, 'Range': 20, 'FriendlyFire': true}, "
                                  "'Effects': [" +
                                      effects + "], 'ImpactType': " + std::to_string(impactType));
}

} // namespace

TEST(ImpactEffectTest, TheImpactTypeSaysHowOftenABulletActs) {
    // Type 0 stops at the first ship, type 1 acts once on both, and type 2 acts over time: 40 *
    // 0.25 = 10. Effect 16 gives half of that, as its power climbs from zero during the contact,
    // and nothing when it acts only at the first touch. The wide tolerance allows for whole time
    // steps.
    const struct {
        const char* Effect;
        int ImpactType;
        float First;
        float Second;
    } cases[] = {
        {"{'Power': 40}", 0, 40, 0},
        {"{'Power': 40}", 1, 40, 40},
        {"{'Power': 40}", 2, 10, 10}, // It takes a quarter of a second to pass through a ship.
        {"{'Type': 16, 'Power': 40, 'Factor': 0.25}", 2, 5, 5},
        {"{'Type': 16, 'Power': 40, 'Factor': 0.25}", 1, 0, 0},
        {"{'Type': 9, 'Power': 40}", 2, 10, 10},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(testing::Message() << test.Effect << test.ImpactType);
        FiringRange range({Bolt(test.Effect, test.ImpactType)});
        const auto first = range.AddTarget({5, 0});
        const auto second = range.AddTarget({10, 0});
        range.Fire();
        range.Run(1.5f);
        EXPECT_NEAR(range.Damage(*first), test.First, 0.9f);
        EXPECT_NEAR(range.Damage(*second), test.Second, 0.9f);
    }
}

TEST(ImpactEffectTest, EachEffectChangesWhatItShouldAndNothingElse) {
    // The defaults are zero, so a case names only what changes and the rest is checked to have
    // stayed the same.
    struct Change {
        float Armor = 0;
        float Shield = 0;
        float Energy = 0;
        float Speed = 0;
        float OwnArmor = 0;
    };
    // With 50 left in the shield, a power of 70 takes all of it and 20 of the armor; effect 13
    // sends the full 70 to the armor. Effect 4 drains 8 and gives the shooter 8 * 0.5 = 4.
    const struct {
        const char* Effects;
        UnitSide Side;
        Change Expected;
    } cases[] = {
        {"{'Power': 70}", UnitSide::Enemy, {.Armor = -20, .Shield = -50}},
        {"{'Power': 70}, {'Type': 13}", UnitSide::Enemy, {.Armor = -70}},
        {"{'Type': 1, 'Power': 2}", UnitSide::Enemy, {.Speed = 2}},
        {"{'Type': 2, 'Power': 2}", UnitSide::Enemy, {.Speed = -2}},
        {"{'Type': 3, 'Power': 8}", UnitSide::Enemy, {.Energy = -8}},
        {"{'Type': 4, 'Power': 8, 'Factor': 0.5}", UnitSide::Enemy, {.Shield = -8, .OwnArmor = 4}},
        {"{'Type': 5, 'Power': 99}", UnitSide::Enemy, {.Speed = -1}},
        {"{'Type': 7, 'Power': 8, 'Factor': 2}", UnitSide::Ally, {.Armor = 8}},
        {"{'Type': 7, 'Power': 8, 'Factor': 2}", UnitSide::Enemy, {.Shield = -16}},
        {"{'Type': 10, 'Power': 8}", UnitSide::Enemy, {.Speed = -1}},
        {"{'Type': 11, 'Power': 70}", UnitSide::Enemy, {.Shield = -50}},
        {"{'Type': 14, 'Power': 8, 'Factor': 2}", UnitSide::Ally, {.Shield = 8}},
        {"{'Type': 14, 'Power': 8, 'Factor': 2}", UnitSide::Enemy, {.Shield = -16}},
        {"{'Type': 15, 'Power': 8}", UnitSide::Ally, {.Energy = 8}},
        {"{'Type': 15, 'Power': 8}", UnitSide::Enemy, {.Energy = -8}},
        {"{'Type': 17, 'Power': 20}", UnitSide::Enemy, {.Speed = 2}},
        {"{'Type': 18, 'Power': 20}", UnitSide::Enemy, {.Speed = -2}},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.Effects);
        FiringRange range({Bolt(test.Effects)});
        const auto target = range.AddTarget({5, 0}, {UnitClass::Ship, test.Side}, {1, 0});
        auto& stats = target->Stats();
        auto& ownArmor = range.Gunner->Stats().Armor;
        stats.Shield = ResourcePool::Energy(100, 0, 0);
        // Taking 50 first leaves room for a gain as well as a loss. The checks below subtract what
        // is missing from 50, so a gain comes out positive.
        for (auto* pool : {&stats.Armor, &stats.Shield, &stats.Energy, &ownArmor}) pool->Take(50);
        range.Fire();
        range.Run(0.7f);
        EXPECT_NEAR(50 - range.Spent(stats.Armor), test.Expected.Armor, 0.01f);
        EXPECT_NEAR(50 - range.Spent(stats.Shield), test.Expected.Shield, 0.01f);
        EXPECT_NEAR(50 - range.Spent(stats.Energy), test.Expected.Energy, 0.01f);
        EXPECT_NEAR(target->Body().Velocity().X - 1, test.Expected.Speed, 0.01f);
        EXPECT_NEAR(50 - range.Spent(ownArmor), test.Expected.OwnArmor, 0.01f);
    }
}

TEST(ImpactEffectTest, DronesAreCapturedDrivenCrazyOrDevoured) {
    // Effect 6 hands the drone to the shooter, 12 leaves it alive without an owner and 9 destroys
    // it. The bolt pierces and goes on to the mother ship, which must come through unchanged.
    for (const int effect : {6, 12, 9}) {
        FiringRange range({Bolt("{'Type': " + std::to_string(effect) + "}", 1)});
        const auto mother = range.AddTarget({10, 0});
        const auto drone = range.AddTarget({5, 0}, {UnitClass::Drone, UnitSide::Undefined, mother.get()});
        range.Fire();
        range.Run(1.5f);
        EXPECT_EQ(drone->Owner(), effect == 6 ? range.Gunner.get() : nullptr);
        EXPECT_EQ(drone->IsActive(), effect != 9);
        EXPECT_TRUE(mother->IsActive() && !mother->Owner());
    }
}

TEST(ImpactEffectTest, SatellitesAndRepairBotsStayWithTheirShip) {
    Battlefield field;
    const auto ship = field.AddHull(UnitSide::Enemy, {10, 0});
    const auto attacker = field.AddHull(UnitSide::Player, {-10, 0});
    const auto body = [] { return std::make_shared<Body>(BodyOptions{}); };
    const std::shared_ptr<Unit> companions[] = {
        std::make_shared<Satellite>(*ship, body(), nullptr, Satellite::Mount{}),
        std::make_shared<RepairBot>(*ship, body(), nullptr, RepairBot::Options{})};
    const CollisionData hit{.IsNew = true};
    for (const auto& companion : companions) {
        Collision collision{*attacker, *companion, hit};
        // The same effect that takes a drone from its owner in the test above must leave these
        // companions alone.
        AffectDroneAction(DroneEffect::DriveCrazy, BulletImpactType::HitAllTargets)(collision);
        EXPECT_EQ(companion->Owner(), ship.get());
    }
}

TEST(ImpactEffectTest, ProgressiveDamageGrowsWhileAContactLastsAndBeginsAnewWithTheNext) {
    Battlefield field;
    const auto ship = field.AddHull(UnitSide::Enemy, {10, 0});
    // One action serves all the seconds because it carries the power level between calls. A factor
    // of 2 raises the level by 0.5 a second up to 1, so damage goes 0, 5, 10, 10; a new contact
    // sets it back to zero.
    ProgressiveDamageAction action(DamageType::Heat, 10, 2, BulletImpactType::DamageOverTime);
    const struct {
        bool IsNew;
        float PowerLevel;
        float Damage;
    } seconds[] = {{true, 0, 0}, {false, 0.5f, 5}, {false, 1, 10}, {false, 1, 10}, {true, 0, 0}, {false, 0.5f, 5}};
    for (const auto& second : seconds) {
        const CollisionData data{.IsNew = second.IsNew, .TimeInterval = 1};
        Collision collision{*ship, *ship, data};
        action(collision);
        EXPECT_EQ(action.PowerLevel(), second.PowerLevel);
        EXPECT_EQ(collision.TargetImpact.HeatDamage, second.Damage);
    }
}

TEST(ImpactEffectTest, AUnitWithoutHitPointsIsPushedAndHandsItsRepairToItsOwner) {
    for (const bool canRepair : {false, true}) {
        Battlefield field;
        const auto owner = field.AddHull(UnitSide::Enemy, {10, 0});
        const auto unit =
            field.AddHull({UnitClass::Drone, UnitSide::Undefined, owner.get()}, {.Position = {5, 0}, .Weight = 2});
        auto& armor = owner->Stats().Armor = ResourcePool::HitPoints(100);
        armor.Take(50);

        // The push of 6 on a weight of 2 gives a speed of 3, which shows only after the physics
        // update. The repair of 5 raises the owner's armor from 50 to 55, but only when repair is
        // allowed.
        DefaultDamageHandler(*unit, {.Repair = 5, .Pushes = {{{5, 0}, {6, 0}}}}, canRepair);
        unit->Body().UpdatePhysics();
        EXPECT_NEAR(unit->Body().Velocity().X, 3, 1e-3f);
        EXPECT_NEAR(armor.Value(), canRepair ? 55 : 50, 1e-3f);
    }
}

TEST(ImpactEffectTest, ABulletThatFeedsOnHitsStartsShortOfLife) {
    for (const bool hits : {false, true}) {
        FiringRange range({Bolt("{'Type': 8, 'Power': 0.5, 'Factor': 0.5}", 1)});
        if (hits) range.AddTarget({5, 0});
        const auto bullet = range.Fire();
        range.Run(0.82f);
        // A full flight would last 2 seconds, but the bullet starts with half of that. About 0.8
        // is used up, which leaves 0.2, or 0.7 when the hit has given back 0.5.
        EXPECT_NEAR(bullet->Lifetime().Left(), hits ? 0.7f : 0.2f, 0.01f);
    }
}

TEST(ImpactEffectTest, AnExplosionFadesWithDistanceAndSparesItsOwnSide) {
    FiringRange range;
    const auto near = range.AddTarget({6, 0});
    const auto beyond = range.AddTarget({-12, 0});
    // The near ship takes 0.6 of the damage and the same share of the push. The gunner stands in
    // the middle and is spared as the owner. The final count of three units shows that the
    // explosion itself has gone.
    range.Context.Get<AreaFactory>().CreateExplosion(
        {.Position = range.Origin, .Radius = 10, .Damage = 100, .Owner = range.Gunner.get()}, 2);
    range.Run(0.5f);
    EXPECT_NEAR(range.Damage(*near), 60, 0.01f);
    EXPECT_NEAR(near->Body().Velocity().X, 0.6f * 20 / 10, 0.01f);
    EXPECT_EQ(range.Damage(*beyond) + range.Damage(*range.Gunner), 0);
    EXPECT_EQ(range.Scene().Units().size(), 3u);
}
