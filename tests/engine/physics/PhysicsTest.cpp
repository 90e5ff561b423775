#include "common/math/Random.h"
#include "engine/physics/Joint.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/RigidBody.h"

#include <gtest/gtest.h>

#include <array>
#include <deque>
#include <limits>
#include <optional>
#include <string>
#include <utility>

using namespace Engine;
using Common::Vector2;

namespace {

// A square of side 4 with a notch 2 wide and 3 deep in its top.
const std::vector<Vector2> Cup = {{-2, -2}, {2, -2}, {2, 2}, {1, 2}, {1, -1}, {-1, -1}, {-1, 2}, {-2, 2}};

// Layer 1 touches nothing.
const PhysicsWorld::LayerMasks Masks = {1};

// It writes a letter for each contact: begin, stay, end.
struct Probe final : Hitbox::Listener {
    Probe(PhysicsWorld& world, Figure figure, Vector2 position, const Hitbox::Options& options = {})
        : Box(std::in_place, world, *this, std::move(figure), options) {
        Box->Place({position});
    }
    void OnContact(const Contact& contact) override {
        Phases += "bse"[static_cast<int>(contact.When)];
        if (contact.When == Contact::Phase::Begin) RelativeVelocity = contact.RelativeVelocity;
    }

    std::string Phases;
    Vector2 RelativeVelocity;
    std::optional<Hitbox> Box;
};

TEST(Figure, AConcaveOutlineKeepsItsNotchWhicheverWayItRuns) {
    for (const auto& outline : {Cup, std::vector(Cup.rbegin(), Cup.rend())}) {
        const auto cup = Figure::Polygon(outline);
        const auto ball = Figure::Circle(0.5f);
        EXPECT_FALSE(Overlap(cup, {}, ball, {{0, 1}}));
        EXPECT_TRUE(Overlap(cup, {}, ball, {{0.6f, 1}}));
        EXPECT_TRUE(Overlap(cup, {.Heading = {-1, 0}}, ball, {{0, 1.5f}}));
        EXPECT_FALSE(Overlap(cup, {.Scale = 10}, cup, {{0, 5}}));
        EXPECT_TRUE(Overlap(cup, {.Scale = 10}, cup, {{9, 5}}));

        EXPECT_FLOAT_EQ(*cup.RayDistance({0, 5}, {0, -1}), 6);
        EXPECT_EQ(cup.RayDistance({1.5f, 0}, {1, 0}), 0);
        EXPECT_EQ(cup.RayDistance({0, 0}, {0, 1}), std::nullopt);
    }
}

TEST(Figure, AnOutlineWithoutAnAreaIsEmpty) {
    const float nan = std::numeric_limits<float>::quiet_NaN();
    const std::vector<std::vector<Vector2>> outlines = {
        {}, {{1, 1}, {1, 1}, {1, 1}}, {{0, 0}, {1, 1}, {2, 2}}, {{0, 0}, {1, 0}, {nan, 1}}};
    for (const auto& outline : outlines) EXPECT_TRUE(Figure::Polygon(outline).IsEmpty());
}

TEST(PhysicsWorld, APairGetsOneContactAStepAndAnEndWhenEitherGoes) {
    PhysicsWorld world(Masks);
    Probe hull(world, Figure::Polygon(Cup), {});
    Probe shot(world, Figure::Circle(3), {}, {.IsFleeting = true});
    Probe shield(world, Figure::Circle(1), {2, -2});
    shield.Box->SetEnabled(false);

    world.Step(0.02f);
    world.Step(0.02f);
    shot.Box->Place({{20, 0}});
    shield.Box->SetEnabled(true);
    world.Step(0.02f);
    shield.Box.reset();
    world.Step(0.02f);

    EXPECT_EQ(shot.Phases, "bse");
    EXPECT_EQ(shield.Phases, "b");
    EXPECT_EQ(hull.Phases, "bsebe");
}

TEST(PhysicsWorld, LayersAndGroupsKeepHitboxesApart) {
    PhysicsWorld world(Masks);
    Probe ship(world, Figure::Circle(1), {}, {.Group = &world});
    Probe shield(world, Figure::Circle(2), {}, {.Group = &world});
    Probe ghost(world, Figure::Circle(1), {});
    ghost.Box->SetLayer(1);
    world.Step(0.02f);
    EXPECT_EQ(ship.Phases + shield.Phases + ghost.Phases, "");
}

struct SolidsTest : testing::Test {
    void Step() {
        First.Box->Place({Moving.Position()});
        Second.Box->Place({Resting.Position()});
        World.Step(0.02f);
    }

    PhysicsWorld World{Masks};
    RigidBody Moving{World, {-8.7f, 0}, 0};
    RigidBody Resting{World, {}, 0};
    Probe First{World, Figure::Polygon(Cup), {}, {.Solid = &Moving}};
    Probe Second{World, Figure::Polygon(Cup), {}, {.Solid = &Resting}};
};

TEST_F(SolidsTest, TheyBounceAndReportTheirSpeedFromBefore) {
    Moving.SetVelocity({120, 0});
    for (int i = 0; i < 3; ++i) Step();

    EXPECT_EQ(First.Phases, "b");
    EXPECT_NEAR(First.RelativeVelocity.X, -120, 0.01f);
    EXPECT_NEAR(Second.RelativeVelocity.X, 120, 0.01f);
    EXPECT_GT(Resting.Velocity().X, 50);
}

TEST_F(SolidsTest, OneThatPushesAnotherStaysInTouchEachTimeTheyMeet) {
    constexpr int Steps = 100;
    Resting.SetMass(3);
    for (int meeting = 0; meeting < 2; ++meeting) {
        Moving.SetPosition(Resting.Position() - Vector2{3.99f, 0});
        Moving.SetVelocity(Resting.Velocity());
        const float speedBefore = Resting.Velocity().X;
        for (int i = 0; i < Steps; ++i) {
            Moving.ApplyImpulse(Moving.Position(), {0.04f, 0});
            Step();
        }
        EXPECT_NEAR(Resting.Velocity().X - speedBefore, 1, 0.01f);

        Moving.SetPosition({-100, 0});
        for (int i = 0; i < Steps; ++i) Step();
        EXPECT_EQ(std::exchange(First.Phases, ""), "b" + std::string(Steps - 1, 's') + "e");
    }
}

TEST(PhysicsWorld, RaysAndCirclesFindWhatIsEnabledOnTheirLayers) {
    PhysicsWorld world(Masks);
    Probe far(world, Figure::Circle(1), {8, 0});
    Probe shot(world, Figure::Circle(1), {5, 0}, {.IsFleeting = true});
    Probe around(world, Figure::Circle(1), {});
    Probe off(world, Figure::Circle(1), {3, 0});
    Probe beyond(world, Figure::Circle(1), {12, 0});
    off.Box->SetEnabled(false);

    std::vector<PhysicsWorld::RayHit> hits;
    world.CastRay({}, {1, 0}, 10, 1, hits);
    std::vector<float> distances;
    for (const auto& hit : hits) distances.push_back(hit.Distance);
    EXPECT_EQ(distances, (std::vector<float>{0, 4, 7}));

    std::vector<const Hitbox*> found;
    world.FindInCircle({4, 0}, 2, 1, found);
    EXPECT_EQ(found, std::vector<const Hitbox*>{&*shot.Box});
    world.FindInCircle({4, 0}, 20, 2, found);
    EXPECT_TRUE(found.empty());
}

// The sizes reach from a shot to more than the grid is wide, and the places lie far on both sides of the origin.
TEST(PhysicsWorld, ASearchFindsEachHitboxOnceWhereverItHasMovedAndHoweverLargeItIs) {
    PhysicsWorld world(Masks);
    Common::Random random(1);
    const auto anyPlace = [&] { return Vector2{random.Next(-600.0f, 600.0f), random.Next(-30.0f, 30.0f)}; };
    const auto anyRadius = [&] { return std::array{0.5f, 6.0f, 40.0f, 700.0f}[random.Next(4)]; };
    std::deque<Probe> probes;
    std::vector<const Hitbox*> found;
    for (int round = 0; round < 300; ++round) {
        probes.emplace_back(world, Figure::Circle(1), anyPlace(), Hitbox::Options{.IsFleeting = round % 2 == 0});
        probes[random.Next(static_cast<int>(probes.size()))].Box->Place({.Position = anyPlace(), .Scale = anyRadius()});
        if (round % 3 == 2) probes.pop_front();

        const auto center = anyPlace();
        const float radius = anyRadius();
        std::vector<const Hitbox*> expected;
        for (const auto& probe : probes)
            if (Overlap(Figure::Circle(radius), {center}, probe.Box->Figure(), probe.Box->Frame()))
                expected.push_back(&*probe.Box);
        world.FindInCircle(center, radius, 1, found);
        ASSERT_EQ(found, expected) << "in round " << round;
    }
}

TEST(Joint, ARopeLimitsOnlyTheDistanceAndEndsWithEitherBody) {
    PhysicsWorld world(Masks);
    RigidBody ship(world, {}, 0);
    std::optional<RigidBody> hook(std::in_place, world, Vector2{2, 0}, 0.0f);
    const auto rope = Joint::Rope(ship, *hook, 10);
    hook->SetVelocity({20, 0});
    for (int i = 0; i < 10; ++i) world.Step(0.02f);
    EXPECT_NEAR(rope->Distance(), 6, 0.01f);
    for (int i = 0; i < 50; ++i) world.Step(0.02f);
    EXPECT_NEAR(rope->Distance(), 10, 0.1f);

    hook.reset();
    EXPECT_FALSE(rope->IsActive());
}

TEST(RigidBody, SurvivesAnyNumbers) {
    const float infinity = std::numeric_limits<float>::infinity();
    for (const float value : {0.0f, -1.0f, 1e-30f, 1e30f, infinity, infinity * 0}) {
        PhysicsWorld world(Masks);
        RigidBody other(world, {}, 0);
        Probe obstacle(world, Figure::Polygon(Cup), {}, {.Solid = &other});
        RigidBody body(world, {}, value);
        Probe probe(world, Figure::Polygon(Cup), {}, {.Solid = &body});
        probe.Box->Place({.Scale = value});
        body.SetMass(value);
        body.ApplyImpulse({value, 1}, {value, value});
        const auto rope = Joint::Rope(body, other, value);
        for (int i = 0; i < 5; ++i) world.Step(0.02f);
        EXPECT_TRUE(IsFinite(body.Position()) && IsFinite(other.Velocity())) << value;
    }
}

} // namespace
