/*
 * Runs single steering nodes for one or a few ticks and checks the result they return and the
 * course, throttle and systems they leave in the ship's controls. A tick evaluates the tree
 * without moving a hull, so each situation is set up by hand: the tests place, turn or speed up
 * the ships before they tick. Where one answer is wanted a new pilot is built for it; where the
 * answer depends on earlier ticks, as with a ship stuck at a rock, one pilot is kept throughout.
 */
#include "combat/ai/ThreatAnalyzer.h"
#include "combat/ai/tree/TreeFixture.h"
#include "combat/collision/colliders/CircleCollider.h"
#include "combat/devices/oneshot/WarpDrive.h"

using namespace Combat;
using namespace TreeText;
using enum BehaviorTree::NodeState;
using GameDatabase::DeviceClass;

namespace {

struct TreeMovementTest : TreeFixture {
    static Json Ranged(Kind kind, float min, float max) { return Leaf(kind, {{"MinValue", min}, {"MaxValue", max}}); }
    // A node about threats works on what LookForThreats has found, so the two share one sequence.
    // With no threat the first fails and the second is never reached.
    static Json Watching(Kind kind, Fields fields = {}) {
        return Group(Kind::Sequence, {Leaf(Kind::LookForThreats), Leaf(kind, std::move(fields))});
    }
};

// Bands begin 1.33 from the enemy's centre, which is 20 away.
TEST_F(TreeMovementTest, EachManoeuvreSetsItsCourseAndThrust) {
    Arm(*Self, {.Range = 10});
    Arm(*Self, {.Range = 30});
    Arm(*Enemy, {.Range = 26});
    // With a heading of 5, an expected course of 0 can't be met by a node that merely keeps the
    // present heading.
    Self->Body().Turn(5);
    const struct {
        Json Node;
        State Result;
        // Without a value the node must leave the ship with no course at all, which is not the
        // same as a course of 0.
        std::optional<float> Course = std::nullopt;
        float Throttle = 0;
    } cases[] = {
        {Ranged(Kind::KeepDistance, 30, 10), Success},
        {Ranged(Kind::KeepDistance, 0, 18.2667f), Running, 0, 0.4f}, // 0.4 to go, from a speed of 2
        {Ranged(Kind::KeepDistance, 30, 40), Running, 180},
        {Ranged(Kind::MoveToAttackRange, 0.5f, 0), Success},
        {Ranged(Kind::MoveToAttackRange, 0.5f, 0.5f), Running, 0, 1},
        {Ranged(Kind::MaintainAttackRange, 0.5f, 0.2f), Success},
        {Ranged(Kind::MaintainAttackRange, 0, 0.13333f), Running, 30, 1}, // the tangent to a circle of 10
        {Leaf(Kind::EscapeTargetAttackRadius), Running, 106.3f},
        {Leaf(Kind::LookAtTarget), Running, 0},
        {Leaf(Kind::Chase), Running, 0, 1},
        {Leaf(Kind::SlowDown), Success},
        {Group(Kind::Parallel, {Leaf(Kind::Chase), Ranged(Kind::KeepDistance, 30, 40)}), Running, 0, 1},
    };
    // One ship goes through all the cases, so a case without a course also proves that the course
    // of the case before is gone. The last case shows that the first order wins: KeepDistance
    // alone would give 180 without thrust, but Chase stands before it.
    for (const auto& test : cases) {
        SCOPED_TRACE(test.Node.dump());
        EXPECT_EQ(Once(Targeted(test.Node)), test.Result);
        EXPECT_NEAR(Throttle(), test.Throttle, 0.01f);
        // This has to stop the test, because Course() below throws when there is no course to
        // read.
        ASSERT_EQ(Self->Controls().Course().has_value(), test.Course.has_value());
        if (!test.Course) continue;
        EXPECT_NEAR(DeltaAngle(*test.Course, Course()), 0, 0.1f);
    }

    // The velocity (3, 3) points to 45 degrees and has a length of 4.24, which is 0.42 of the top
    // speed of 10.
    SetVelocity(*Enemy, {3, 3});
    EXPECT_EQ(Once(Targeted(Leaf(Kind::MatchVelocityWithTarget))), Running);
    EXPECT_NEAR(Course(), 45, 0.1f);
    EXPECT_NEAR(Throttle(), 0.42f, 0.01f);
}

TEST_F(TreeMovementTest, FleeingFromAnEndlessRangeStillGivesACourse) {
    Arm(*Enemy, {.Range = 5000});
    Enemy->Body().Move({2000, 0});
    EXPECT_EQ(Once(Targeted(Leaf(Kind::EscapeTargetAttackRadius))), Running);
    // Either side will do, so only the size of the angle is checked.
    EXPECT_NEAR(std::abs(Course()), 90, 0.1f);
}

TEST_F(TreeMovementTest, ADroneAlwaysCirclesItsMotherShipTheSameWay) {
    // The distance of 8.6667 and the 1.3333 at which bands begin make a circle of 10 around a
    // centre 20 away, so its tangents lie at 30 and -30. The drone already heads for 30 and must
    // still take -30.
    Self = AddDrone(*Enemy, {});
    Self->Body().Turn(30);
    EXPECT_EQ(Once(Ranged(Kind::FlyAroundMothership, 8.6667f, 8.6667f)), Running);
    EXPECT_NEAR(Course(), -30, 0.1f);
}

TEST_F(TreeMovementTest, AChaseUsesAfterburnerAndWarpDriveWhereTheyPay) {
    // IsOn() counts systems in the order they were added: the afterburner is 0, the warp drive 1
    // and the gun 2.
    auto& afterburner = Equip(*Self, DeviceClass::Accelerator);
    Equip<WarpDrive>(*Self, DeviceClass::TeleporterV2);
    Arm(*Self, {.Range = 10});
    auto& pilot = Fly(*Self, Targeted(Leaf(Kind::Chase)));
    const struct {
        float Distance; // beyond the weapon's range
        float Heading;
        float Energy;
        bool Burns;
        bool Warps;
    } cases[] = {
        {20, 0, 1, true, true},  {20, 10, 1, true, false}, {20, 20, 1, false, false}, {20, 0, 0.4f, false, true},
        {35, 0, 1, true, false}, {9, 0, 1, false, true},   {4, 0, 1, false, false},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(&test - cases);
        // Of the extra 12, the gun's range takes 10 and the two hulls 2. A distance of 20 puts the
        // enemy at 32, which leaves 30 between the hulls.
        Enemy->Body().Move({test.Distance + 12, 0});
        Self->Body().Turn(test.Heading);
        SetLevel(Self->Stats().Energy, test.Energy);
        Tick(pilot);
        EXPECT_EQ(IsOn(0), test.Burns);
        EXPECT_EQ(IsOn(1), test.Warps);
    }

    // An afterburner that already burns is kept on at an energy of 0.1, although 0.4 was too
    // little to start it in the cases above.
    Enemy->Body().Move({40, 0});
    SetLevel(Self->Stats().Energy, 0.1f);
    afterburner.Active = true;
    Tick(pilot);
    EXPECT_TRUE(IsOn(0));
}

TEST_F(TreeMovementTest, ARamBracesForTheImpactAndGivesUpOnAFasterShip) {
    Equip(*Self, DeviceClass::Accelerator);
    Equip(*Self, DeviceClass::Fortification);
    auto& pilot = Fly(*Self, Targeted(Leaf(Kind::Ram, {{"UseSystems", true}})));
    EXPECT_EQ(Tick(pilot), Running);
    // The ship speeds up while the enemy is 20 away and swaps the accelerator for the
    // fortification once it is 9 away.
    EXPECT_TRUE(IsOn(0) && !IsOn(1));

    Enemy->Body().Move({9, 0});
    EXPECT_EQ(Tick(pilot), Running);
    EXPECT_TRUE(!IsOn(0) && IsOn(1));
    // The same node without UseSystems gives no order to the fortification, so it goes off again.
    Once(Targeted(Leaf(Kind::Ram)));
    EXPECT_FALSE(IsOn(1));

    // A speed of 15 is beyond the ship's top speed of 10, so the chase is hopeless.
    SetVelocity(*Enemy, {0, 15});
    EXPECT_EQ(Tick(pilot), Failure);
}

TEST_F(TreeMovementTest, AnIncomingMissileIsDodgedOrFacedUnlessTheBattleIsCrowded) {
    Equip(*Self, DeviceClass::PartialShield);
    // At a speed of 5 the ship reaches (10, 0) after 2 seconds. Both missiles cross that point at
    // the same moment, but the first is on the ship's own side and so is no threat.
    SetVelocity(*Self, {5, 0});
    AddBullet(UnitSide::Ally, {10, -10}, {0, 5});
    EXPECT_EQ(Once(Leaf(Kind::LookForThreats)), Failure);

    AddBullet(UnitSide::Enemy, {10, 10}, {0, -5});
    // The impact is 2 seconds away, so a limit of 1.9 is too short to see it and 2.1 is enough.
    EXPECT_EQ(Once(Watching(Kind::HasIncomingThreat, {{"Cooldown", 1.9}})), Failure);
    EXPECT_EQ(Once(Watching(Kind::HasIncomingThreat, {{"Cooldown", 2.1}})), Success);
    EXPECT_EQ(Once(Watching(Kind::DefendWithFronalShield)), Running);
    EXPECT_NEAR(Course(), 45, 0.1f);
    EXPECT_TRUE(IsOn(0));

    auto& dodger = Fly(*Self, Watching(Kind::AvoidThreats));
    EXPECT_EQ(Tick(dodger), Running);
    EXPECT_NEAR(Course(), -10, 0.1f);
    EXPECT_EQ(Throttle(), 1);

    // The missile is still there, and the same pilot now ignores it.
    Options.DisableThreats = true;
    EXPECT_EQ(Tick(dodger), Failure);
}

TEST_F(TreeMovementTest, TheFrontalShieldFacesAnAuraWhereItsShipCarriesIt) {
    Equip(*Self, GameDatabase::DeviceClass::PartialShield);
    Enemy->Body().Move({0, -8});
    // The aura's body hangs on the enemy's and has no position of its own. The expected course of
    // -90 leads to the enemy at (0, -8).
    const auto aura = std::make_shared<Unit>(Field.Scene(), UnitType(UnitClass::AreaOfEffect, UnitSide::Enemy),
                                             std::make_shared<Body>(BodyOptions{.Parent = &Enemy->Body()}), nullptr);
    aura->AddCollider<CircleCollider>().SetMaxRange(10);
    Field.Scene().AddUnit(aura);
    Field.Context.Tick(0);

    EXPECT_EQ(Once(Watching(Kind::DefendWithFronalShield)), Running);
    EXPECT_NEAR(Course(), -90, 0.1f);
}

TEST_F(TreeMovementTest, OnlyWhatIsNearAndTooHeavyToPushIsAnObstacle) {
    const auto drone = AddDrone(*Self, {});
    const struct {
        UnitType Type;
        float Weight;
        bool ForShip;
        bool ForDrone;
    } cases[] = {
        {{UnitClass::Ship, UnitSide::Player}, 10, true, false},
        {{UnitClass::Ship, UnitSide::Player}, 9, false, false},
        {{UnitClass::Ship, UnitSide::Enemy}, 99, false, false},
        {{UnitClass::SpaceObject, UnitSide::Neutral}, 10, true, true},
        {{UnitClass::SpaceObject, UnitSide::Neutral}, 9, false, true},
        {{UnitClass::Platform, UnitSide::Enemy}, 1, true, false},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(&test - cases);
        // Two hulls of size 2 whose centres are 2.9 apart have a gap of 0.9, which is near enough.
        // At 3.1 the gap is 1.1 and the same unit no longer counts.
        const auto unit = Field.AddHull(test.Type, {.Position = {2.9f, 0}, .Scale = 2, .Weight = test.Weight});
        // Both observers weigh 10. For the ship a rock of 10 is an obstacle and one of 9 is not,
        // while the drone avoids both.
        EXPECT_EQ(ThreatAnalyzer::IsObstacle(*Self, *unit), test.ForShip);
        EXPECT_EQ(ThreatAnalyzer::IsObstacle(*drone, *unit), test.ForDrone);
        unit->Body().Move({3.1f, 0});
        EXPECT_FALSE(ThreatAnalyzer::IsObstacle(*Self, *unit));
    }
}

TEST_F(TreeMovementTest, AShipTurnsAwayFromARockTheMoreTheLongerItIsStuckAndThenForgetsIt) {
    Field.AddHull({UnitClass::SpaceObject, UnitSide::Neutral}, {.Position = {5, 0}, .Scale = 8, .Weight = 1e6f});
    auto& pilot = Fly(*Self, Leaf(Kind::BypassObstacles));
    EXPECT_EQ(Tick(pilot), Failure);

    // The rock alone is no reason to turn, as the failure above shows. The ship has to run into it
    // first, and that takes a step of the whole field.
    SetVelocity(*Self, {1, 0});
    Field.Run(0.02f);
    Self->Body().Turn(50);
    EXPECT_EQ(Tick(pilot, 0.1f), Running);
    EXPECT_NEAR(Course(), 66, 1);
    EXPECT_EQ(Throttle(), 1);
    // The course moves on by 60 degrees for each second stuck: 66 after 0.1 seconds and 126 after
    // 1.1. The heading stays at 50, so the second course is 76 degrees off and the thrust is cut.
    Tick(pilot, 1);
    EXPECT_NEAR(Course(), 126, 1);
    EXPECT_EQ(Throttle(), 0);

    // Once clear of the rock, the ship still remembers it after 0.4 seconds and has forgotten it
    // after 0.6.
    Self->Body().Move({-5, 0});
    EXPECT_EQ(Tick(pilot, 0.4f), Running);
    EXPECT_EQ(Tick(pilot, 0.2f), Failure);
}

} // namespace
