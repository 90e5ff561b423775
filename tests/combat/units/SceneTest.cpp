#include "combat/Battlefield.h"

#include <gtest/gtest.h>

using namespace Combat;

namespace {

TEST(Scene, AShipJoinsWithTheNextFrameAndLeavesInTheStepThatDestroysIt) {
    Battlefield field;
    std::vector<std::string> events;
    const auto created = field.Context.Get<ShipCreatedSignal>().Subscribe([&](Ship&) { events.push_back("created"); });
    const auto destroyed = field.Context.Get<ShipDestroyedSignal>().Subscribe([&](Ship&) { events.push_back("left"); });

    const auto ship = field.AddHull(UnitSide::Player, {5, 0});
    field.Context.FixedTick();
    EXPECT_TRUE(events.empty());
    field.Context.Tick(0);
    EXPECT_EQ(field.Scene().PlayerShip(), ship.get());

    ship->Affect({.Effects = CollisionEffect::Destroy}, nullptr);
    field.Context.FixedTick();
    EXPECT_EQ(events, (std::vector<std::string>{"created", "left"}));
    ship->Vanish();
    EXPECT_EQ(ship->State(), UnitState::Destroyed);
    EXPECT_FALSE(ship->IsDisposed());
    field.Context.Tick(0);
    EXPECT_TRUE(ship->IsDisposed());
    EXPECT_EQ(ship->Body().Position(), (Vector2{5, 0}));
}

} // namespace
