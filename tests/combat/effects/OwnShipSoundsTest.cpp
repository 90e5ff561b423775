#include "combat/Battlefield.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace Combat;

namespace {

struct OwnShipSoundsTest : testing::Test, Battlefield {
    using Battlefield::Run;

    OwnShipSoundsTest() {
        Program.Get<Engine::SoundCard>().Disconnect();
        Program.Get<Services::SoundPlayer>().SetVolume(1);
    }

    std::shared_ptr<Ship> AddArmoredShip(UnitSide side) {
        auto ship = AddHull(side, {side == UnitSide::Player ? 0.0f : 50.0f, 0});
        ship->Stats().Armor = ship->Stats().Shield = ResourcePool::HitPoints(100);
        Run(0.04f);
        return ship;
    }

    // Whether the loss makes a sound. All that is heard plays out.
    bool IsHeard(Ship& ship, ResourcePool ShipStats::*pool, float damage) {
        (ship.Stats().*pool).Take(damage);
        ship.Stats().TimeFromLastHit = 0;
        Run(0.04f);
        Program.Tick(0);
        std::vector<std::int16_t> sound(10 * Engine::Mixer::Frequency);
        Program.Get<Engine::SoundCard>().Mixer().Mix(sound);
        return std::ranges::any_of(sound, [](int sample) { return sample != 0; });
    }
};

// The clock stands still, so each kind of news is heard once.
TEST_F(OwnShipSoundsTest, EachKindOfLossHasItsOwnSound) {
    auto& own = *AddArmoredShip(UnitSide::Player);
    auto& enemy = *AddArmoredShip(UnitSide::Enemy);
    EXPECT_FALSE(IsHeard(enemy, &ShipStats::Armor, 10));
    EXPECT_TRUE(IsHeard(own, &ShipStats::Shield, 10));
    EXPECT_FALSE(IsHeard(own, &ShipStats::Shield, 10)) << "at most once in two seconds";
    EXPECT_TRUE(IsHeard(own, &ShipStats::Shield, 100)) << "The shield is gone";
    EXPECT_TRUE(IsHeard(own, &ShipStats::Armor, 10));
    EXPECT_FALSE(IsHeard(own, &ShipStats::Armor, 10));
    EXPECT_TRUE(IsHeard(own, &ShipStats::Armor, 55)) << "The armour is low";
    for (int i = 0; i < 10; ++i) Program.Clock.Advance(0.25f);
    EXPECT_TRUE(IsHeard(own, &ShipStats::Armor, 10));
}

} // namespace
