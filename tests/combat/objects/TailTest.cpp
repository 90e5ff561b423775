/*
 * Compares the two kinds of worm tail, the older one of fixed links and the regrowing one, in how
 * they follow their ship, take damage and protect it. Worm launches a bare hull with one tail
 * device and waits until the tail is out. The protection, a fifth for each link, then tells how
 * many links still count. Since damage and regrowth carry over, the order of hits and runs within
 * a test matters.
 */
#include "combat/devices/passive/WormTailDeviceV2.h"
#include "combat/objects/tails/RegrowingSegment.h"
#include "combat/objects/tails/WormSegment.h"
#include "combat/Shipyard.h"

#include <gtest/gtest.h>

using namespace Combat;
using GameDatabase::DeviceClass;

namespace {

// A ship with a tail of five links. A link of the regrowing tail has 20 hit points and is back after 2 seconds.
struct Worm : Shipyard {
    explicit Worm(DeviceClass deviceClass, float scale = 2) : Model(BareHull().Stats.ShipModel()) {
        auto tail = ContentDevice(deviceClass);
        tail.Size = 5;
        tail.Power = 0.2f;
        tail.Cooldown = 2;

        Model.ModelScale = scale;
        auto spec = BareHull();
        spec.Stats = {Model, spec.Stats.ShipSettings(), spec.Stats.BaseStats};
        // The assignment above replaces the stats as a whole, so the equipment has to be put back
        // for the ship to be like the bare hull.
        spec.Stats.EquipmentStats = BareHull().Stats.EquipmentStats;
        spec.Devices.push_back({tail});
        Ship = Launch(spec);
        Run(0.5f);
    }

    // Walks from the link at the ship towards the tip, counting from 1, and returns null if the
    // chain ends before the index. System 0 has to be the regrowing tail.
    RegrowingSegment* Link(int index) const {
        auto* link = Ship->Systems().As<WormTailDeviceV2>(0)->Tail();
        while (link && link->Index() < index) link = link->NextSegment();
        return link;
    }
    float Protection() const { return Ship->Stats().Resistance().Heat; }

    // Declared before the ship's pointer, so it is ready when the constructor launches the ship
    // and is destroyed after that pointer.
    GameDatabase::Ship Model;
    std::shared_ptr<Combat::Ship> Ship;
};

TEST(Tails, BothKindsSwingBehindSmallAndLargeShipsAndFollowAJump) {
    for (const auto deviceClass : {DeviceClass::WormTail, DeviceClass::WormTailV2})
        for (const float scale : {1.0f, 7.0f}) {
            SCOPED_TRACE(testing::Message() << static_cast<int>(deviceClass) << " at " << scale);
            Worm worm(deviceClass, scale);
            const auto& head = worm.Ship->Body();
            const auto& tip = worm.All<TailSegment>().at(4)->Body();

            worm.Ship->Controls().SetThrottle(1);
            worm.Ship->Controls().SetCourse(150);
            float bend = 0;
            for (int i = 0; i < 30; ++i) {
                worm.Run(0.1f);
                // The largest bend is kept, because the tail straightens again once the ship has
                // finished its turn.
                bend = std::max(bend, std::abs(DeltaAngle(head.Rotation(), tip.Rotation())));
            }
            EXPECT_GT(bend, 15) << "A tail that is attached anew in every step is stiff";

            worm.Ship->Body().Move(head.Position() + Vector2{0, 60});
            worm.Run(0.2f);
            EXPECT_NEAR(Distance(head.Position(), tip.Position()), 3.5f * scale, scale);

            worm.Ship->Vanish();
            worm.Run(0.1f);
            EXPECT_TRUE(worm.Scene().Units().empty());
        }
}

TEST(Tails, ABlownLinkOfTheOlderTailStaysInTheChainAndProtectsNoMore) {
    Worm worm(DeviceClass::WormTail);
    const auto links = worm.All<WormSegment>();
    worm.Hit(*links[0], {.HeatDamage = 18.5f});
    worm.Hit(*links[1], {.HeatDamage = 18.5f});
    worm.Run(0.6f);

    EXPECT_TRUE(links[0]->Enabled()) << "It has 19 hit points, and the next one 18.05";
    EXPECT_FALSE(links[1]->Collider()->Enabled());
    EXPECT_EQ(worm.All<WormSegment>().size(), 5u);
    // Four of five links still protect, at 0.2 each.
    EXPECT_FLOAT_EQ(worm.Protection(), 0.8f);
}

TEST(Tails, DamageWearsTheTailDownFromItsTipAndTheRestReachesTheShip) {
    Worm worm(DeviceClass::WormTailV2);
    // The tip takes 20 and is lost, and the fourth link takes the other 10. The next hit finishes
    // the fourth with 10 and leaves 15 to the third.
    worm.Hit(*worm.Link(1), {.EnergyDamage = 30});
    EXPECT_FLOAT_EQ(worm.Protection(), 0.8f);
    worm.Hit(*worm.Link(2), {.EnergyDamage = 15});
    EXPECT_FLOAT_EQ(worm.Protection(), 0.6f) << "The lost tip takes nothing of a second hit in the same step";

    // The third link takes 15, and the fixed ones 20 each. They stay, and keep off two fifths of the rest.
    worm.Hit(*worm.Link(1), {.EnergyDamage = 105});
    EXPECT_EQ(worm.Link(1)->Length(), 2);
    // Of the 105, the links take 15 + 20 + 20, so 50 are left for the ship, and it suffers three
    // fifths of them.
    EXPECT_NEAR(worm.Ship->Stats().Armor.Value(), 100 - 50 * 0.6, 0.01);

    worm.Run(1.9f);
    EXPECT_EQ(worm.Link(1)->Length(), 2);
    // The first link is back after the cooldown of 2 seconds. The others follow faster, and the
    // tail is whole within 3.3 seconds.
    worm.Run(0.4f);
    EXPECT_EQ(worm.Link(1)->Length(), 3);
    worm.Run(1);
    EXPECT_EQ(worm.Link(1)->Length(), 5);
}

TEST(Tails, HeavyFireTearsALinkOffAndThoseBehindItDieWithinFiveSeconds) {
    Worm worm(DeviceClass::WormTailV2);
    // The test shares ownership of the tip, so its state can still be read after it is torn off
    // and gone from the scene.
    const auto tip = Share(worm.Link(5));
    worm.Hit(*worm.Link(3), {.KineticDamage = 21});
    EXPECT_FALSE(worm.Link(3));

    worm.Run(4.9f);
    EXPECT_TRUE(tip->IsActive());
    worm.Run(0.2f);
    EXPECT_EQ(tip->State(), UnitState::Destroyed);
    // The torn links are gone, and the tail has meanwhile grown back to its full length.
    EXPECT_EQ(worm.All<RegrowingSegment>().size(), 5u);

    worm.Link(1)->Destroy();
    worm.Run(2.9f);
    EXPECT_EQ(worm.Protection(), 0);
    worm.Run(0.3f);
    EXPECT_FLOAT_EQ(worm.Protection(), 0.2f);

    worm.Ship->Affect({.Effects = CollisionEffect::Destroy}, nullptr);
    worm.Run(5.2f);
    EXPECT_TRUE(worm.Scene().Units().empty());
}

} // namespace
