/*
 * Flies a ship with three satellites past an enemy and checks where they sit, which of them can
 * aim, and that they die with their ship. SatelliteMount makes the platforms, and the system
 * indices used later follow their order. The whole test is run once for each satellite weight.
 */
#include "combat/objects/companions/Satellite.h"

#include "combat/Shipyard.h"
#include "combat/weapons/Weapon.h"

#include <gtest/gtest.h>

using namespace Combat;
using Constructor::CompanionLocation;

namespace {

Constructor::WeaponPlatform SatelliteMount(CompanionLocation location, float arc, float weight) {
    auto platform = Mount(GameDatabase::WeaponClass::Common);
    platform.Companion = {Content().All<GameDatabase::Satellite>().front(), location, weight};
    platform.RotationSpeed = 360;
    platform.ChangeAutoAimingArc(arc);
    return platform;
}

struct SatelliteTest : testing::TestWithParam<float> {};

TEST_P(SatelliteTest, KeepsItsPlaceAimsOnlyOnItsOwnSideAndSharesItsShipsFate) {
    Shipyard yard;
    auto spec = Shipyard::BareHull();
    spec.Platforms = {SatelliteMount(CompanionLocation::Left, 90, GetParam()),
                      SatelliteMount(CompanionLocation::Right, 90, GetParam()),
                      SatelliteMount(CompanionLocation::Right, 360, GetParam())};
    const auto ship = yard.Launch(spec, UnitSide::Player, {10, 10}, 90);
    // Seen from the ship, which faces up, the enemy is 10 to the left and 4 ahead, about 68
    // degrees off its course. The left mount can reach that, and the right one with the same arc
    // can't.
    const auto enemy = yard.Launch(Shipyard::BareHull(), UnitSide::Enemy, {0, 14});
    yard.Run(5);
    ship->Systems().As<Weapon>(2)->Aim(); // A mount without a turret looks for a target only when it is used.
    yard.Run(1);

    const auto satellites = yard.All<Satellite>();
    ASSERT_EQ(satellites.size(), 3u);
    const float radius = ship->Body().Scale() / 2;
    const float side = radius + 1.5f * satellites[0]->Body().Scale();
    // At a rotation of 90 degrees, left is towards smaller X and behind is towards smaller Y. The
    // satellites therefore sit beside the ship and one radius back.
    EXPECT_NEAR(Distance(satellites[0]->Body().Position(), {10 - side, 10 - radius}), 0, 0.01);
    EXPECT_NEAR(Distance(satellites[1]->Body().Position(), {10 + side, 10 - radius}), 0, 0.01);

    const auto missesBy = [&](int weapon) {
        return std::abs(ship->Systems().As<Weapon>(weapon)->Platform().AimingDeltaAngle(enemy->Body().Position()));
    };
    EXPECT_LT(missesBy(0), 1);
    EXPECT_GT(missesBy(1), 30);
    EXPECT_LT(missesBy(2), 1);
    EXPECT_NEAR(satellites[2]->Body().Rotation(), 90, 1) << "With a full circle, only its platform turns";

    ship->Affect({.Effects = CollisionEffect::Destroy}, nullptr);
    yard.Run(0.1f);
    for (const auto& satellite : satellites) EXPECT_EQ(satellite->State(), UnitState::Destroyed);
}

INSTANTIATE_TEST_SUITE_P(Weights, SatelliteTest, testing::Values(0.5f, 0.05f));

} // namespace
