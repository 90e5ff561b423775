/*
 * Checks how bullets move under their controllers: homing, following a curve, growing, sticking to
 * a target or holding it. Each test fires one kind of bullet and compares its place, size or
 * survival with values worked out from the record, at moments chosen around the turning points of
 * its life.
 */
#include "combat/weapons/FiringRange.h"

using namespace Combat;

namespace {

const UnitType Enemy{UnitClass::Ship, UnitSide::Enemy};

} // namespace

TEST(BulletControllerTest, MissilesReachWhatAStraightShotMisses) {
    // The straight shot comes first, to show that the place really needs steering. Speed 12 over a
    // range of 36 lasts 3 seconds, just the time that is run.
    const struct {
        const char* Controller;
        const char* Shape;
        Vector2 Place;
        Vector2 Velocity;
        bool Hits;
    } cases[] = {
        {"'Type': 0", "101", {15, 6}, {}, false},
        {"'Type': 1", "101", {15, 6}, {}, true},
        {"'Type': 1", "101", {15, -6}, {}, true},
        {"'Type': 1, 'SmartAim': true", "101", {20, -5}, {0, 6}, true},
        {"'Type': 1, 'IgnoreRotation': true", "101", {15, 6}, {}, true},
        {"'Type': 1, 'IgnoreRotation': true", "106", {-10, 0}, {0, 2}, true},
    };
    for (const auto& test : cases) {
        FiringRange range({Records::Ammunition(
            1, std::string("'Effects': [{'Power': 1}], 'Controller': {") + test.Controller +
                   "}, 'Body': {'Size': 0.5, 'Velocity': 12, 'Range': 36, 'BulletPrefab': " + test.Shape + "}")});
        const auto target = range.AddTarget(test.Place, Enemy, test.Velocity);
        range.Fire();
        range.Run(3);
        EXPECT_EQ(range.Damage(*target) > 0, test.Hits) << test.Controller << " " << test.Shape;
    }
}

TEST(BulletControllerTest, AHeavyMissileTurnsLazily) {
    FiringRange range({Records::Ammunition(
        1, "'Controller': {'Type': 1}, 'Body': {'Size': 0.5, 'Velocity': 1, 'Range': 30, 'Weight': 0.9}")});
    range.AddTarget({0, 20});
    const auto missile = range.Fire();
    // The target lies 90 degrees to the side. At 60 degrees a second the missile has turned only
    // about 12 by now, so it is still turning at its full rate.
    range.Run(0.2f);
    EXPECT_FLOAT_EQ(missile->Body().AngularVelocity(), 60);
}

TEST(BulletControllerTest, ACurveIsFollowedInTheFrameOfTheShot) {
    FiringRange range({Records::Ammunition(1, R"('Body': {'Size': 0.5, 'Velocity': 50, 'Lifetime': 5},
        'Controller': {'Type': 3, 'X': '4 * t', 'Y': 't * t', 'Rotation': '10 * t', 'Size': '1 + t'})")});
    const auto bullet = range.Fire(1, nullptr, 90);
    range.Run(2.02f);
    // The curve stands at t = 2, which is (8, 4) in the frame of the shot; turned by 90 degrees
    // that is (-4, 8). Rotation is 90 + 20 and size 0.5 * 3. The view then looks 0.01 ahead, to
    // (8.04, 4.04) before turning.
    EXPECT_LT(Distance(range.Place(*bullet), {-4, 8}), 0.01f);
    EXPECT_NEAR(bullet->Body().Rotation(), 110, 0.01f);
    EXPECT_NEAR(bullet->Body().Scale(), 1.5f, 0.01f);

    bullet->Body().UpdateView(0.01f);
    EXPECT_LT(Distance(bullet->Body().VisualPosition() - range.Origin, {-4.04f, 8.04f}), 0.01f);
}

TEST(BulletControllerTest, AnAuraGrowsAndShrinks) {
    FiringRange range({Records::Ammunition(1, "'Body': {'Size': 5, 'Lifetime': 2}, 'Controller': {'Type': 5}")});
    const auto aura = range.Fire();
    // The aura is at its full size of 5 halfway through its lifetime of 2, and at half size a
    // quarter before and after.
    for (const float diameter : {2.5f, 5.0f, 2.5f}) {
        range.Run(0.5f);
        EXPECT_NEAR(aura->Body().Scale(), diameter, 0.25f);
    }
}

TEST(BulletControllerTest, AFlyingBeamGrowsOutOfTheMuzzleTravelsAndShrinks) {
    FiringRange range(
        {Records::Ammunition(1, "'Body': {'Size': 1, 'Length': 4, 'Velocity': 10, 'Range': 20, 'BulletPrefab': 102}")});
    const auto beam = range.Fire();
    // Waits add up: at 0.22 the head is 2.2 out and the tail still in the muzzle; at 1.42 the
    // whole length of 4 is flying; at 2.22 the head has stopped at the range of 20 while the tail
    // has come to about 18.
    const struct {
        float Wait;
        float Tail;
        float Length;
    } moments[] = {{0.22f, 0, 2}, {1.2f, 10, 4}, {0.8f, 18, 2}};
    for (const auto& moment : moments) {
        range.Run(moment.Wait);
        EXPECT_NEAR(beam->Body().Position().X - range.Origin.X, moment.Tail, 0.5f);
        EXPECT_NEAR(beam->Body().Offset(), moment.Length, 0.5f);
    }
}

TEST(BulletControllerTest, AStickyMineRidesAlongUntilItsFuseEndsOrItsTargetIsGone) {
    for (const bool targetLeaves : {false, true}) {
        FiringRange range(
            {Records::Ammunition(1, R"('Body': {'Size': 0.5, 'Velocity': 20, 'Range': 10}, 'ImpactType': 1,
                               'Controller': {'Type': 6, 'Lifetime': 2},
                               'Triggers': [{'Condition': 6, 'EffectType': 2, 'Ammunition': 2}])"),
             Records::Ammunition(2, "'Body': {'Lifetime': 100}")});
        const auto target = range.AddTarget({5, 0}, Enemy, {0, 2});
        const auto mine = range.Fire();
        range.Run(2);
        EXPECT_TRUE(mine->IsActive());
        // A free flight would have ended after 0.5, so the mine is alive because it sticks. It
        // sits within the ship's radius of 1 plus its own 0.25. The fuse of 2 starts on contact
        // and ends in the next run, leaving a marker only if the target is still there.
        EXPECT_LT(Distance(range.Place(*mine), range.Place(*target)), 1.25f);

        if (targetLeaves) target->Vanish();
        range.Run(0.5f);
        EXPECT_FALSE(mine->IsActive());
        EXPECT_EQ(range.Bullets().size(), targetLeaves ? 0u : 1u);
    }
}

TEST(BulletControllerTest, AHarpoonHoldsItsTargetAndTearsWhenThatJumpsAway) {
    FiringRange range({Records::Ammunition(1, R"('Controller': {'Type': 4}, 'ImpactType': 1,
        'Body': {'Size': 0.5, 'Velocity': 20, 'Range': 10, 'Lifetime': 9, 'Weight': 1, 'BulletPrefab': 109})")});
    const auto target = range.AddTarget({5, 0}, Enemy, {8, 0});
    const auto harpoon = range.Fire();
    range.Run(3);
    // Left alone, the target would be at 5 + 3 * 8 = 29 by now.
    EXPECT_LT(Distance(range.Place(*target), range.Place(*range.Gunner)), 12);
    EXPECT_TRUE(harpoon->IsActive());

    range.Gunner->Body().Move(range.Gunner->Body().Position() - Vector2{30, 0});
    range.Run(0.1f);
    EXPECT_FALSE(harpoon->IsActive());
}
