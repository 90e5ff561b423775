/*
 * Checks the nodes that choose, keep and pass on a target, together with the conditions, messages,
 * flags and saved targets they work with. What a pilot remembers lives in its blackboard, so tests
 * about memory keep one pilot over several ticks, while plain questions get a new one that knows
 * nothing yet. Since the ships stay where they are put, the distances in the expectations can be
 * worked out from the positions given.
 */
#include "combat/ai/tree/TreeFixture.h"

using namespace Combat;
using namespace TreeText;
using enum BehaviorTree::NodeState;

namespace {

struct TreeTargetingTest : TreeFixture {
    // The pointer is meant for comparison only and is null when the pilot has no target.
    Ship* TargetAfter(Pilot& pilot, float seconds = 0.02f) {
        Tick(pilot, seconds);
        return pilot.Blackboard().TargetShip.get();
    }
    static Json Named(Kind kind, const std::string& name) { return Leaf(kind, {{"Text", name}, {"Result", true}}); }
};

TEST_F(TreeTargetingTest, ATargetIsKeptForTheLongCooldownAndALostOneReplacedAfterTheShortOne) {
    auto& pilot = Fly(*Self, Leaf(Kind::FindEnemy, {{"MinValue", 3}, {"MaxValue", 10}}));
    EXPECT_EQ(TargetAfter(pilot, 1), Enemy.get());

    const auto nearer = AddShip(UnitSide::Enemy, {0, 5});
    // The first enemy was chosen at 1 second and is kept for 10. After 9 more seconds the nearer
    // ship is still ignored, and one second later it is taken.
    EXPECT_EQ(TargetAfter(pilot, 9), Enemy.get());
    EXPECT_EQ(TargetAfter(pilot, 1), nearer.get());

    nearer->Vanish();
    Field.Run(0.1f);
    // With the target lost, the short cooldown of 3 counts: after 2 seconds there is no target
    // yet, after 3 there is one.
    EXPECT_EQ(TargetAfter(pilot, 2), nullptr);
    EXPECT_EQ(pilot.LastResult(), Failure);
    EXPECT_EQ(TargetAfter(pilot, 1), Enemy.get());
}

TEST_F(TreeTargetingTest, ASearchIsLimitedByWeaponsLeashAndClass) {
    const auto drone = AddDrone(*Self, {18, 5});
    Arm(*drone, {.Range = 5});
    Arm(*Self, {.Range = 15});
    // Every call builds a new pilot, so a target found earlier can't be mistaken for the result of
    // this search.
    const auto finds = [&](Ship& ship, Fields fields, AiSettings settings = {}) {
        return TargetAfter(Fly(ship, Leaf(Kind::FindEnemy, std::move(fields)), settings));
    };
    const Fields inRange{{"InRange", true}};

    // The hulls are 18 apart, which is too far for a range of 15. Once the enemy is at 15 the gap
    // is 13 and the same search succeeds.
    EXPECT_EQ(finds(*Self, inRange), nullptr);
    EXPECT_EQ(finds(*drone, {}, AiSettings::ForDrone(14)), Enemy.get());
    // The drone is only about 3.4 from the enemy's hull and its weapon reaches 5, so it is the
    // leash alone that decides here.
    EXPECT_EQ(finds(*drone, {}, AiSettings::ForDrone(12)), nullptr); // It is measured from the mother ship.
    EXPECT_EQ(finds(*drone, inRange, AiSettings::ForDrone(56)), Enemy.get());
    EXPECT_EQ(finds(*drone, inRange, AiSettings::ForDrone(48)), nullptr);
    // Without a weapon nothing is in range.
    EXPECT_EQ(finds(*Enemy, inRange), nullptr);

    Enemy->Body().Move({15, 0});
    EXPECT_EQ(finds(*Self, inRange), Enemy.get());

    Self->Vanish();
    // With the mother ship gone there is nothing to measure the leash from, and even a leash of 1
    // no longer holds the drone back.
    EXPECT_EQ(finds(*drone, {}, AiSettings::ForDrone(1)), Enemy.get());
    EXPECT_EQ(finds(*Enemy, {}), drone.get());
    EXPECT_EQ(finds(*Enemy, {{"NoDrones", true}}), nullptr);
}

TEST_F(TreeTargetingTest, AnAllyIsRepairedFromThreeQuartersUntilItIsWholeAndNeverTheSearcherItself) {
    Arm(*Self, {});
    const auto leader = AddShip(UnitSide::Ally, {0, -10});
    const auto patient = AddShip(UnitSide::Ally, {0, 10});
    // Three ships stay badly damaged as decoys: the searcher, the enemy and the mother ship to be.
    // None of them may be chosen while the patient is well.
    for (const auto& ship : {Self, Enemy, leader}) SetLevel(ship->Stats().Armor, 0.1f);
    auto& pilot = Fly(
        *Self, Group(Kind::Parallel,
                     {Group(Kind::Sequence, {Named(Kind::MessageReceived, "follow me"), Leaf(Kind::TargetMessageSender),
                                             Leaf(Kind::MakeTargetMothership), Leaf(Kind::ForgetMainTarget)}),
                      Group(Kind::Sequence, {Leaf(Kind::HasMothership), Leaf(Kind::FindDamagedAlly)})}));
    // This tick comes before the message because a ship that isn't listening yet doesn't get it.
    Tick(pilot);
    Tick(Fly(*leader, Named(Kind::SendMessage, "follow me")));

    // The order counts, since each row starts from the target of the one before. At 0.8 the
    // patient is still too well to be picked; at 0.7 it is, and it is then kept at 0.95 until it
    // is whole.
    const std::pair<float, bool> isTargetByArmor[] = {{0.8f, false}, {0.7f, true}, {0.95f, true}, {1, false}};
    for (const auto& [armor, isTarget] : isTargetByArmor) {
        SetLevel(patient->Stats().Armor, armor);
        EXPECT_EQ(TargetAfter(pilot, 1), isTarget ? patient.get() : nullptr) << armor;
    }
    EXPECT_EQ(pilot.Blackboard().Mothership(), leader.get());
}

TEST_F(TreeTargetingTest, AMessageReachesOnlyOtherAlliesThatListenAlready) {
    const auto ally = AddShip(UnitSide::Player, {0, 10});
    auto& listener = Fly(*Self, Named(Kind::MessageReceived, "help"));
    const auto send = [&](Ship& ship, const char* name) { return Tick(Fly(ship, Named(Kind::SendMessage, name))); };

    // The listener has been built but not ticked, and it begins to listen only when its node is
    // first evaluated. The message is lost, so the next tick finds nothing.
    EXPECT_EQ(send(*ally, "help"), Failure);
    EXPECT_EQ(Tick(listener), Failure);
    EXPECT_EQ(send(*Enemy, "help"), Failure);
    EXPECT_EQ(send(*Self, "help"), Failure);
    EXPECT_EQ(send(*ally, "flee"), Failure);
    EXPECT_EQ(send(*ally, "help"), Success);
    // A message is used up by the tick that reads it.
    EXPECT_EQ(Tick(listener), Success);
    EXPECT_EQ(Tick(listener), Failure);

    Self->Vanish();
    EXPECT_EQ(send(*ally, "help"), Failure);
}

TEST_F(TreeTargetingTest, FlagsAndSavedTargetsAreFoundByName) {
    const auto succeeds = [&](std::vector<Json> steps) {
        // Each list of steps runs on a new pilot, so no flag or saved target is carried over from
        // the line before.
        return Once(Group(Kind::Sequence, std::move(steps))) == Success;
    };
    const Json find = Leaf(Kind::FindEnemy);
    const Json set = Named(Kind::SetValue, "a");
    const Json save = Named(Kind::SaveTarget, "a");

    EXPECT_TRUE(succeeds({set, Named(Kind::GetValue, "a")}));
    EXPECT_FALSE(succeeds({set, Named(Kind::GetValue, "b")}));
    // Setting a flag that is set already is a failure, and so is saving a target twice under one
    // name.
    EXPECT_FALSE(succeeds({set, set}));
    EXPECT_FALSE(succeeds({find, save, save}));
    EXPECT_FALSE(succeeds({find, save, Named(Kind::ForgetSavedTarget, "a"), Named(Kind::HasSavedTarget, "a")}));
    EXPECT_FALSE(succeeds({Wrap(Kind::PreserveTarget, find), Leaf(Kind::HasMainTarget)}));
    // PreserveTarget drops the main target found inside it, but what was saved there under a name
    // remains.
    EXPECT_TRUE(succeeds(
        {Wrap(Kind::PreserveTarget, Targeted(save)), Named(Kind::LoadTarget, "a"), Leaf(Kind::MainTargetIsEnemy)}));

    // The 65th flag is not stored.
    std::vector<Json> flags;
    // The names "0" to "63" fill the 64 places. Setting "64" still succeeds, otherwise the
    // sequence would end before the checks, and only reading it back fails.
    for (int i = 0; i <= 64; ++i) flags.push_back(Named(Kind::SetValue, std::to_string(i)));
    flags.push_back(Named(Kind::GetValue, "63"));
    EXPECT_TRUE(succeeds(flags));
    flags.push_back(Named(Kind::GetValue, "64"));
    EXPECT_FALSE(succeeds(flags));

    auto& pilot = Fly(*Self, Group(Kind::Selector, {Targeted(save), Named(Kind::LoadTarget, "a")}));
    Tick(pilot);
    // With the enemy gone the search fails and the selector turns to the saved target, which must
    // not bring back a ship that has left.
    Enemy->Vanish();
    EXPECT_EQ(Tick(pilot), Failure);
}

TEST_F(TreeTargetingTest, ATextIsShownTranslatedAndAtMostTwiceASecond) {
    std::vector<std::string> shown;
    Self->Transmitter = [&](Ship&, const std::string& text, Common::Color) { shown.push_back(text); };
    auto& pilot = Fly(*Self, Named(Kind::ShowMessage, "$Battle_RaiderHurt"));
    // A text goes out at the first tick and at the third, half a second later. The ticks between
    // them only wait.
    for (int i = 0; i < 4; ++i) EXPECT_EQ(Tick(pilot, 0.25f), i % 2 ? Running : Success);
    ASSERT_EQ(shown.size(), 2u);
    EXPECT_EQ(shown[0].find("Battle_RaiderHurt"), std::string::npos);
}

TEST_F(TreeTargetingTest, ConditionsOnTheShipItsTargetAndItsMotherShip) {
    const auto drone = AddDrone(*Self, {0, 12});
    Arm(*drone, {.Range = 10});
    Arm(*drone, {.Range = 30});
    Arm(*Enemy, {.Range = 20});
    Arm(*Enemy, {.Capability = WeaponCapability::None, .Range = 100});
    Enemy->Body().Move({22, 12});
    // Each pool gets a level of its own, from 0.1 to 0.6, so a condition that reads the wrong ship
    // or pool misses its narrow limits.
    Self->Stats().Shield = ResourcePool::Energy(100, 0, 0);
    SetLevel(Self->Stats().Shield, 0.1f);
    SetLevel(Self->Stats().Armor, 0.2f);
    SetLevel(Self->Stats().Energy, 0.3f);
    SetLevel(drone->Stats().Armor, 0.4f);
    SetLevel(drone->Stats().Energy, 0.5f);
    SetLevel(Enemy->Stats().Armor, 0.6f);

    struct Threshold {
        Kind Condition;
        const char* Key;
        float Holds;
        float Fails;
    };
    const auto check = [&](const Threshold& test) {
        // The value tells which result is expected, so the two values of a case must differ.
        for (const float value : {test.Holds, test.Fails}) {
            const Json node = Leaf(test.Condition, {{test.Key, value}});
            EXPECT_EQ(Tick(Fly(*drone, Targeted(node))), value == test.Holds ? Success : Failure) << node;
        }
    };
    // The drone and the enemy are 22 apart, 20 between the hulls. The drone's weapons reach 10 to
    // 30, and halfway is 10 + 0.5 * 20 = 20, just enough. The enemy's gun without a capability is
    // ignored: 30 is more than 1.4 * 20 but not more than 1.5 * 20.
    const Threshold cases[] = {
        {Kind::MothershipLowShield, "MinValue", 0.11f, 0.09f},
        {Kind::MothershipLowHp, "MinValue", 0.21f, 0.19f},
        {Kind::MothershipLowEnergy, "MinValue", 0.31f, 0.29f},
        {Kind::IsLowOnHp, "MinValue", 0.41f, 0.39f},
        {Kind::HasEnoughEnergy, "MinValue", 0.5f, 0.51f},
        {Kind::MainTargetLowHp, "MinValue", 0.61f, 0.59f},
        {Kind::MainTargetWithinAttackRange, "MinValue", 0.5f, 0.49f},
        {Kind::HasLongerAttackRange, "MinValue", 1.4f, 1.5f},
        {Kind::EnginePropulsionForce, "MinValue", 0, 0.1f},
        {Kind::TargetDistance, "MaxValue", 20, 19.9f},
        {Kind::MothershipDistanceExceeded, "MaxValue", 9.9f, 10},
        {Kind::MothershipDistanceExceeded, "MaxValue", 1, 0},
    };
    for (const auto& test : cases) check(test);

    // With an energy shield on board, the mother ship's energy of 0.3 is what counts as its
    // shield, no longer the 0.1 of the shield pool.
    Equip(*Self, GameDatabase::DeviceClass::EnergyShield);
    check({Kind::MothershipLowShield, "MinValue", 0.31f, 0.29f});

    // A limit of 0 leaves the decision to the settings. The hulls are 10 apart, so a leash of 9 is
    // exceeded, while the default settings made the same value fail above.
    const Json leashed = Leaf(Kind::MothershipDistanceExceeded, {{"MaxValue", 0}});
    EXPECT_EQ(Tick(Fly(*drone, leashed, AiSettings::ForDrone(9))), Success);
    EXPECT_EQ(Once(Leaf(Kind::TargetDistance)), Success);
    EXPECT_EQ(Once(Targeted(Leaf(Kind::IsFasterThanTarget))), Failure);
    // Until now both ships had the same engine, and equal speed is not faster.
    Enemy->SetEngine(std::make_unique<NullEngine>());
    EXPECT_EQ(Once(Targeted(Leaf(Kind::IsFasterThanTarget))), Success);
}

TEST_F(TreeTargetingTest, ADroneLeavesWithItsMotherShipOrTurnsOnEverybodyWhenThatIsDestroyed) {
    const Json tree =
        Group(Kind::Selector, {Group(Kind::Sequence, {Leaf(Kind::MotherShipRetreated), Leaf(Kind::Vanish)}),
                               Group(Kind::Sequence, {Leaf(Kind::MotherShipDestroyed), Leaf(Kind::GoBerserk)})});
    const auto follower = AddDrone(*Self, {0, 5});
    const auto orphan = AddDrone(*Enemy, {20, 5});
    auto& followerPilot = Fly(*follower, tree);
    auto& orphanPilot = Fly(*orphan, tree);
    EXPECT_EQ(Tick(followerPilot), Failure);

    // One mother ship leaves and the other is destroyed, so each drone takes a different branch of
    // the same tree.
    Self->Vanish();
    Enemy->Affect({.CorrosiveDamage = 1e6f}, nullptr);
    Field.Run(0.1f);
    EXPECT_EQ(Tick(followerPilot), Success);
    EXPECT_EQ(follower->State(), UnitState::Inactive);
    EXPECT_EQ(Tick(orphanPilot), Success);
    EXPECT_EQ(orphan->Side(), UnitSide::Undefined);
    // Having gone berserk, the drone has no mother ship to mourn any more, and neither branch
    // applies.
    EXPECT_EQ(Tick(orphanPilot), Failure);
}

} // namespace
