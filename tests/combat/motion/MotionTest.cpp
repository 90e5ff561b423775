/*
 * Pins down how bodies move: how a child's place follows from its parent, how motion is drawn
 * between steps, what a push does, and how engines and gravity change the speed. The bodies are
 * driven in three ways: by single ticks where the timing matters, by running the field for some
 * seconds, or by calling their physics directly. Engines gives the engine tests round numbers to
 * compare with.
 */
#include "combat/Battlefield.h"
#include "combat/motion/Effectors.h"
#include "combat/motion/EntityBody.h"

#include <gtest/gtest.h>

using namespace Combat;

namespace {

Constructor::EngineStats Engines(float power) {
    Constructor::EngineStats stats(0, 0, 1, 1, Content().Settings<GameDatabase::ShipSettings>());
    // Power 1 gives a speed of 10 and a turn of 90, and power 0 an engine that can't change the
    // motion.
    stats.Propulsion = stats.Velocity = 10 * power;
    stats.TurnRate = stats.AngularVelocity = 90 * power;
    return stats;
}

TEST(Body, AChildIsPlacedInItsParentsFrame) {
    const auto ship = std::make_shared<Body>(BodyOptions{.Position = {10, 0}, .Rotation = 90, .Scale = 4});
    const Body gun({.Parent = ship.get(), .Position = {0.5f, 0}, .Rotation = -90, .Offset = 0.25f});
    // The place is scaled and turned by the parent: 0.5 times 4 is 2, and at 90 degrees it points
    // up, to (10, 2). The offset of 0.25 times 4 goes along the gun's own direction, which is 0,
    // and leads to (11, 2). The world angle isn't wrapped, hence 360.
    EXPECT_LT(Distance(gun.WorldPositionNoOffset(), {10, 2}), 1e-4f);
    EXPECT_LT(Distance(gun.WorldPosition(), {11, 2}), 1e-4f);
    EXPECT_EQ(gun.WorldRotation(), 360);
    EXPECT_LT(Distance(ship->WorldPositionToLocal({10, 2}), {0.5f, 0}), 1e-4f);
}

TEST(Body, AShotCatchesUpOnTheStepsBeforeItJoinedAndIsDrawnWhereAShipWouldBe) {
    Battlefield field;
    const BodyOptions flight{.Position = {1, 0}, .Velocity = {10, 0}, .Weight = 1};
    const auto ship = field.AddHull({UnitClass::Ship, UnitSide::Ally}, flight);
    ship->SetEngine(std::make_unique<ShipEngine>(Engines(0), Engines(0)));
    field.Context.FixedTick();
    // The ship has made one step by now, yet the shot starts from the same place and speed. It is
    // drawn beside the ship only if it makes up for that step.
    const auto shot = std::make_shared<Unit>(field.Scene(), UnitType{UnitClass::EnergyBolt, UnitSide::Ally},
                                             std::make_shared<EntityBody>(field.Scene(), flight), nullptr);
    field.Scene().AddUnit(shot);
    for (int i = 0; i < 3; ++i) field.Context.FixedTick();
    field.Context.Tick(0);
    field.Context.FixedTick();
    field.Program.Clock.Advance(0.01f);
    field.Context.Tick(0.01f);

    // Drawing lags a step behind. With steps of 0.02 s, the fifth one leads from 1.8 to 2, and
    // 0.01 s later the picture is halfway between.
    EXPECT_NEAR(shot->Body().VisualWorldPosition().X, 1.9f, 1e-4f);
    EXPECT_NEAR(ship->Body().VisualWorldPosition().X, 1.9f, 1e-4f);
}

TEST(Body, AShipIsHeldToTheSpeedLimit) {
    Battlefield field;
    const auto ship = field.AddHull({UnitClass::Ship, UnitSide::Ally}, {.Position = {1, 0}, .Velocity = {300, 0}});
    // No step has been run, so the limit applies as soon as the hull is added.
    EXPECT_FLOAT_EQ(ship->Body().Velocity().X, 120);
}

TEST(Body, APushAtTheCentreOfAFastShipDoesNotSpinIt) {
    Battlefield field;
    const auto ship = field.AddHull({UnitClass::Ship, UnitSide::Ally},
                                    {.Position = {1, 0}, .Scale = 2, .Velocity = {30, 0}, .Weight = 1});
    field.Run(0.1f);
    auto& body = ship->Body();
    // The force changes the speed by its size over the weight, here by 5, whatever the length of
    // the step. A centre from before the last step would lie behind this fast ship and give the
    // push an arm.
    body.ApplyForce(body.WorldPosition(), {0, 5}); // after the step, as a contact does
    field.Run(Scene::StepLength);
    EXPECT_NEAR(body.Velocity().Y, 5, 0.01f);
    EXPECT_NEAR(body.AngularVelocity(), 0, 0.01f);
}

TEST(ShipEngine, ReachesItsCourseAndItsSpeedAndDriftsWithoutEnergy) {
    for (const bool isDrone : {false, true}) {
        Battlefield field;
        const auto ship = field.AddHull(UnitSide::Player, {1, 0});
        // This pool doesn't recharge, so once it is emptied below, the engine stays without
        // energy.
        ship->Stats().Energy = ResourcePool::Energy(10, 0, 0);
        ship->SetEngine(isDrone ? std::make_unique<DroneEngine>(Engines(1))
                                : std::make_unique<ShipEngine>(Engines(1), Engines(0)));
        ship->Controls().SetThrottle(1);
        ship->Controls().SetCourse(270);
        field.Run(12);
        EXPECT_NEAR(ship->Body().Rotation(), -90, 1);
        EXPECT_LT(Distance(ship->Body().Velocity(), {0, -10}), 0.6f);

        ship->Stats().Energy.Take(10);
        ship->Controls().SetCourse(0);
        field.Run(1);
        EXPECT_NEAR(ship->Body().Rotation(), -90, 3);
        EXPECT_EQ(ship->Engine().Throttle(), 0);
    }
}

TEST(StarbaseEngine, StopsTheDriftAndSettlesAtItsSpin) {
    Battlefield field;
    const auto base = field.AddHull({UnitClass::Ship, UnitSide::Enemy}, {.Position = {1, 0}, .Velocity = {5, 0}});
    base->SetEngine(std::make_unique<StarbaseEngine>(10));
    field.Run(8);
    EXPECT_NEAR(base->Body().AngularVelocity(), 10, 0.1f);
    EXPECT_LT(base->Body().Velocity().Length(), 0.05f);
}

TEST(Effectors, GravityPullsTheLightMoreAndOnlyWithinItsCircle) {
    Battlefield field;
    const Unit well(field.Scene(), {UnitClass::AreaOfEffect, UnitSide::Neutral},
                    std::make_shared<Body>(BodyOptions{.Scale = 20}), nullptr);
    const auto add = [&](float x, float weight) {
        return field.AddHull({UnitClass::Ship, UnitSide::Enemy}, {.Position = {x, 0}, .Weight = weight});
    };
    const auto ships = {add(-5, 1), add(5, 2), add(15, 1)};
    ApplyGravity(well, 100);
    ApplyDeceleration(well, 50);
    std::vector<float> speeds;
    for (const auto& ship : ships) {
        ship->Body().UpdatePhysics();
        speeds.push_back(ship->Body().Velocity().X);
    }
    // The circle has a radius of 10, so the ship at 15 feels nothing. Twice the weight gives half
    // the speed, and the deceleration takes nothing from ships that were at rest.
    EXPECT_EQ(speeds, (std::vector<float>{1, -0.5f, 0}));
}

} // namespace
