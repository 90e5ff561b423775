/*
 * Checks which units may touch and what the colliders report, step by step. The fixture puts one
 * enemy shot at the origin and writes its contacts into a string, so a single comparison covers
 * who was hit, in what order and how often. Hulls are told apart by their x, so a test must not
 * give two of them the same one.
 */
#include "combat/Battlefield.h"
#include "combat/collision/colliders/CircleCollider.h"
#include "combat/collision/colliders/RayCastCollider.h"
#include "combat/collision/Layers.h"
#include "combat/motion/EntityBody.h"
#include "support/ExpectedErrors.h"

#include <gtest/gtest.h>

using namespace Combat;

namespace {

// An enemy shot that notes whom it reports: the target's x, and a star for a new contact.
struct ColliderTest : testing::Test {
    // The behaviour is set before the shot enters the scene, and the empty tick runs before the
    // collider is added, so tests can still set it up before the first step. The caller gets a
    // reference owned by the shot.
    template <class Kind, class... Arguments> Kind& AddShot(BodyOptions body, Arguments... arguments) {
        Shot = std::make_shared<Unit>(Field.Scene(), UnitType{UnitClass::EnergyBolt, UnitSide::Enemy},
                                      std::make_shared<EntityBody>(Field.Scene(), body), nullptr);
        Shot->SetCollisionBehaviour({[this](Collision& collision) {
            Reports += std::to_string(std::lround(collision.Target.Body().Position().X));
            Reports += collision.Data.IsNew ? "* " : " ";
        }});
        Field.Scene().AddUnit(Shot);
        Field.Context.Tick(0);
        return Shot->AddCollider<Kind>(arguments...);
    }

    Battlefield Field;
    std::shared_ptr<Unit> Shot;
    std::string Reports;
};

TEST(Layers, WhoTouchesWhom) {
    using enum UnitSide;
    const struct {
        UnitClass First;
        UnitSide FirstSide;
        UnitClass Second;
        UnitSide SecondSide;
        bool Touch;
    } cases[] = {
        {UnitClass::EnergyBolt, Player, UnitClass::Ship, Enemy, true},
        {UnitClass::EnergyBolt, Player, UnitClass::Ship, Ally, false},
        {UnitClass::EnergyBolt, Neutral, UnitClass::Ship, Player, true},
        {UnitClass::EnergyBolt, Player, UnitClass::AreaOfEffect, Enemy, false},
        {UnitClass::EnergyBolt, Player, UnitClass::SpaceObject, Player, true},
        {UnitClass::Ship, Enemy, UnitClass::Platform, Enemy, true},
        {UnitClass::Drone, Enemy, UnitClass::Ship, Enemy, false},
        {UnitClass::Missile, Neutral, UnitClass::Missile, Neutral, false},
        {UnitClass::Missile, Neutral, UnitClass::Drone, Neutral, true},
    };
    for (const auto& test : cases) {
        const int first = GetCollisionLayer(test.First, test.FirstSide);
        const int second = GetCollisionLayer(test.Second, test.SecondSide);
        // The bit is read in both directions, because the masks must agree whichever unit comes
        // first.
        EXPECT_EQ(CollisionMasks()[first] >> second & 1, test.Touch) << first << " " << second;
        EXPECT_EQ(CollisionMasks()[second] >> first & 1, test.Touch) << first << " " << second;
    }
    EXPECT_EQ(GetCollisionLayer(UnitClass::Limb, Neutral), 14);
}

TEST_F(ColliderTest, AShotPassesItsSourceAndItsDronesAndHitsOthersOnce) {
    const auto source = Field.AddHull(UnitSide::Neutral, {5, 0});
    Field.AddHull({UnitClass::Drone, UnitSide::Undefined, source.get()}, {.Position = {10, 0}});
    Field.AddHull(UnitSide::Player, {15, 0});
    // In one second the shot flies 20 units, through its source at 5 and the drone at 10, into the
    // hull at 15. It goes on overlapping that hull, but OneHitOnly keeps it to one report.
    auto& collider = AddShot<CommonCollider>({.Velocity = {20, 0}});
    collider.Source = source;
    collider.OneHitOnly = true;
    Field.Run(1);
    EXPECT_EQ(Reports, "15* ");
    EXPECT_EQ(collider.ActiveTrigger(), nullptr);
}

TEST_F(ColliderTest, ABeamEndsAtItsFirstTargetAndGrowsWhenThatIsGone) {
    const auto near = Field.AddHull(UnitSide::Ally, {5, 0});
    Field.AddHull(UnitSide::Ally, {30, 0});
    // The hull at 5 has a radius of 1, so the beam ends at 4. Two steps give two reports, with
    // only the first marked as new. Once the hull is gone the beam grows to its full 20, short of
    // the one at 30.
    AddShot<RayCastCollider>({}).SetMaxRange(20);
    Field.Run(0.04f);
    EXPECT_EQ(Reports, "5* 5 ");
    EXPECT_FLOAT_EQ(Shot->Body().WorldPosition().X, 4);

    near->Vanish();
    Field.Run(0.02f);
    EXPECT_FLOAT_EQ(Shot->Body().WorldPosition().X, 20);
}

TEST_F(ColliderTest, APiercingBeamReportsTheFarthestFirst) {
    Field.AddHull(UnitSide::Ally, {5, 0});
    Field.AddHull(UnitSide::Ally, {10, 0});
    AddShot<RayCastCollider>({}, true).SetMaxRange(20);
    Field.Run(0.02f);
    // Both hulls are reported within one step, yet only the first report carries the star.
    EXPECT_EQ(Reports, "10* 5 ");
    EXPECT_FLOAT_EQ(Shot->Body().Offset(), 20);
}

TEST_F(ColliderTest, ACircleReportsInEveryStepWhatIsInRange) {
    Field.AddHull(UnitSide::Ally, {5, 0});
    Field.AddHull(UnitSide::Ally, {10, 0});
    // The hull at 10 begins at 9, beyond the range of 6.
    AddShot<CircleCollider>({}).SetMaxRange(6);
    Field.Run(0.04f);
    EXPECT_EQ(Reports, "5* 5 ");
}

TEST_F(ColliderTest, NegativeDamageEndsOnlyItsOwnContact) {
    Field.AddHull(UnitSide::Ally, {5, 0});
    Field.AddHull(UnitSide::Ally, {10, 0});
    AddShot<RayCastCollider>({}, true).SetMaxRange(20);
    // Runs after the behaviour that takes the notes, so both contacts are written down before they
    // fail. Two reports show that the error in the first did not stop the second.
    Shot->CollisionBehaviour()->push_back(
        [](Collision& collision) { collision.TargetImpact.AddDamage(GameDatabase::DamageType::Heat, -1); });
    const ExpectedErrors errors{"negative"};
    Field.Run(0.02f);
    EXPECT_EQ(Reports, "10* 5 ");
}

TEST_F(ColliderTest, RammingHurtsOnlyEnemiesByTheLighterWeight) {
    for (const auto side : {UnitSide::Enemy, UnitSide::Ally}) {
        Battlefield field;
        const auto ram =
            field.AddHull({UnitClass::Ship, UnitSide::Player}, {.Position = {1, 0}, .Velocity = {5, 0}, .Weight = 10});
        const auto target = field.AddHull({UnitClass::Ship, side}, {.Position = {3, 0}, .Weight = 40});
        target->Stats().Shield = ResourcePool::Energy(1000, 0, 0);
        const Constructor::EngineStats none(0, 0, 1, 1, Content().Settings<GameDatabase::ShipSettings>());
        for (const auto& ship : {ram, target}) ship->SetEngine(std::make_unique<ShipEngine>(none, none));
        field.Run(1);
        // An ally takes no damage but is still pushed, so the speed is checked for both sides.
        // Momentum is 10 * 5 = 50; shared by a weight of 50 it would give a speed of 1, well above
        // the limit of 0.5.
        const float damage = side == UnitSide::Enemy ? 5 * ram->Stats().RammingDamageMultiplier : 0;
        EXPECT_NEAR(1000 - target->Stats().Shield.Value(), damage, 0.01f);
        EXPECT_GT(target->Body().Velocity().X, 0.5f);
    }
}

} // namespace
