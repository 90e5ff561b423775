/*
 * Steps a small battle by hand and checks when units join, leave and are disposed, how the area
 * wraps around the player, and what the battle view frames. FixedTick advances the physics and
 * Tick the frame; tests that depend on the order of the two call them singly, the others use Run.
 * AddHull returns a shared pointer, so a unit can still be inspected after the scene has let it
 * go.
 */
#include "combat/Battlefield.h"
#include "support/ExpectedErrors.h"

#include <gtest/gtest.h>

using namespace Combat;

namespace {

TEST(Scene, AShipJoinsWithTheNextFrameAndLeavesInTheStepThatDestroysIt) {
    Battlefield field;
    std::vector<std::string> events;
    const auto created = field.Context.Get<ShipCreatedSignal>().Subscribe([&](Ship&) { events.push_back("created"); });
    const auto destroyed = field.Context.Get<ShipDestroyedSignal>().Subscribe([&](Ship&) { events.push_back("left"); });

    const auto ship = field.AddHull(UnitSide::Player, {5, 0});
    // A physics step alone announces nothing. The ship becomes the scene's player ship with the
    // frame that follows.
    field.Context.FixedTick();
    EXPECT_TRUE(events.empty());
    field.Context.Tick(0);
    EXPECT_EQ(field.Scene().PlayerShip(), ship.get());

    ship->Affect({.Effects = CollisionEffect::Destroy}, nullptr);
    field.Context.FixedTick();
    // One comparison covers both the events and their order. No frame has run since the hit, so
    // "left" must come from the fixed step itself.
    EXPECT_EQ(events, (std::vector<std::string>{"created", "left"}));
    // Vanishing after the destruction must not replace the state. Disposal waits for the next
    // frame, and the body can be read even after that.
    ship->Vanish();
    EXPECT_EQ(ship->State(), UnitState::Destroyed);
    EXPECT_FALSE(ship->IsDisposed());
    field.Context.Tick(0);
    EXPECT_TRUE(ship->IsDisposed());
    EXPECT_EQ(ship->Body().Position(), (Vector2{5, 0}));
}

TEST(Scene, WhatLeavesTheAreaComesBackOnTheOtherSide) {
    Battlefield field;
    field.AddHull(UnitSide::Player, {10, 0});
    const auto inside = field.AddHull(UnitSide::Enemy, {110, 0});
    const auto outside = field.AddHull(UnitSide::Enemy, {160, 150});
    field.Run(0.06f);
    EXPECT_EQ(inside->Body().Position(), (Vector2{110, 0}));
    // The ship was 150 from the player on both axes and comes back 200 lower on each: 160 - 200 =
    // -40 and 150 - 200 = -50. The other one, exactly 100 away, stays where it is.
    EXPECT_EQ(outside->Body().Position(), (Vector2{-40, -50}));
    // Measured from the player at {10, 0}, the wrapped ship is now about 71 away and the other
    // 100, so the answer is the closer one.
    EXPECT_EQ(field.Scene().EnemyShip(), outside.get());
    for (int i = 0; i < 20; ++i) EXPECT_GE(Distance(field.Scene().FindFreePlace(80, UnitSide::Enemy), {10, 0}), 80);
}

TEST(Scene, AUnitMayClearTheSceneFromItsUpdateOrFromAContact) {
    for (const auto condition : {ConditionType::OnDestroy, ConditionType::OnHit}) {
        Battlefield field;
        const auto ship = field.AddHull(UnitSide::Player, {0, 0});
        // At 0.5 the hulls overlap and touch at once. At 20 they stay apart, so only the
        // destruction can set off the action.
        const auto other = field.AddHull(UnitSide::Enemy, {condition == ConditionType::OnHit ? 0.5f : 20, 0});
        ship->Triggers().AddAction(condition, [&] {
            field.Scene().Clear();
            EXPECT_FALSE(ship->IsDisposed()); // This action is one of its parts.
        });
        if (condition == ConditionType::OnDestroy) ship->Affect({.Effects = CollisionEffect::Destroy}, nullptr);

        field.Run(0.1f);
        EXPECT_TRUE(ship->IsDisposed() && other->IsDisposed());
        EXPECT_TRUE(field.Scene().Ships().empty());
    }
}

TEST(Scene, AUnitThatThrowsStopsNoOther) {
    struct Broken : System {
        Broken() : System(-1, {}) {}
        void OnUpdatePhysics(float) override { throw std::runtime_error("broken"); }
    };
    Battlefield field;
    field.AddHull(UnitSide::Player, {5, 0})->AddSystem(std::make_unique<Broken>());
    field.AddHull(UnitSide::Enemy, {15, 0})->Affect({.Effects = CollisionEffect::Destroy}, nullptr);
    const ExpectedErrors errors{"broken"};
    field.Run(0.04f);
    // The enemy was added after the ship that throws, yet it is still updated and leaves. The ship
    // that throws stays, which makes one.
    EXPECT_EQ(field.Scene().Ships().size(), 1u);
}

TEST(ViewRect, FramesBothShipsWithinItsLimits) {
    const struct {
        float EnemyX;
        bool PlayerInCenter;
        float Left;
        // At 10 apart the width is 15 * 16 / 9 = 26.67 around the midpoint 5. At 40 it is 56, with
        // the player a fifth of it from the left edge. A centred player gets equal halves, and an
        // enemy at 60 is then beyond the right edge. Both ships have Y = 0, so the height is 15 in
        // each case.
        float Right;
    } cases[] = {{40, false, -11.2f, 44.8f}, {10, false, -8.33f, 18.33f}, {60, true, -44.44f, 44.44f}};
    for (const auto& test : cases) {
        Battlefield field;
        ViewRect view(ViewRect::Kind::Battle, 16.0f / 9);
        view.Update(0, field.AddHull(UnitSide::Player, {}).get(),
                    field.AddHull(UnitSide::Enemy, {test.EnemyX, 0}).get(), test.PlayerInCenter);
        EXPECT_NEAR(view.Rect().X, test.Left, 0.01f);
        EXPECT_NEAR(view.Rect().Right(), test.Right, 0.01f);
        EXPECT_NEAR(view.Rect().Height, 15, 0.01f);
    }
}

} // namespace
