/*
 * Runs small behavior trees, written as JSON, on ships in a test field and checks both the result
 * of the tree and the orders it gives. Weapons and devices are fitted first, and the order of
 * fitting sets the index that IsOn reads. Tests of a single decision use Once; those about memory,
 * such as charging, recharging or holding a harpoon, keep one pilot and tick it again after
 * changing the world. Numbers in the tables lie close to either side of a limit, so a small change
 * in a rule shows up.
 */
#include "combat/ai/tree/TreeFixture.h"
#include "combat/devices/oneshot/CloningDevice.h"
#include "combat/devices/oneshot/DetonatorDevice.h"

using namespace Combat;
using namespace TreeText;
using enum BehaviorTree::NodeState;
using GameDatabase::AiWeaponCategory;
using GameDatabase::DeviceClass;
using GameDatabase::WeaponClass;

namespace {

struct TreeActionsTest : TreeFixture {
    const Json Attack = Targeted(Leaf(Kind::AttackMainTarget));
};

// At this distance a gun fires within 5.5 degrees of its aim.
TEST_F(TreeActionsTest, AWeaponFiresByItsKindItsRangeAndTheShipsHeading) {
    // An arc adds to the tolerance of 5.5 degrees: with 15 the limit is 20.5, so 20 fires and 21
    // doesn't. A mount at 90 on a heading of 270 points along 0, straight at the enemy. Homing
    // shots fire while the ship faces away but need a little more range than a plain gun, since
    // 19.5 is too short for them.
    const struct {
        Gun Weapon;
        float Heading;
        State Result;
        bool Fires;
    } cases[] = {
        {{}, 5, Success, true},
        {{}, 6, Running, false},
        {{.Range = 19}, 0, Failure, false},
        {{.Range = 19.5f}, 0, Success, true},
        {{.Arc = 15}, 20, Success, true},
        {{.Arc = 15}, 21, Running, false},
        {{.MountAngle = 90}, 270, Success, true},
        {{.Shot = Behavior::Homing, .Range = 20}, 180, Success, true},
        {{.Shot = Behavior::Homing, .Range = 19.5f}, 180, Failure, false},
        {{.Shot = Behavior::Trap, .Range = 1}, 180, Running, true},
        {{.Class = WeaponClass::Continuous, .Shot = Behavior::Beam, .EnergyCost = 0}, 180, Success, true},
        {{.Capability = WeaponCapability::CaptureDrone}, 0, Failure, false},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(&test - cases);
        // A new ship for each row keeps the weapon at index 0 the one under test.
        Self = AddShip(UnitSide::Ally, {});
        Self->Body().Turn(test.Heading);
        Arm(*Self, test.Weapon);
        // A failing tree applies nothing, so the trap needs a node beside it.
        const bool isTrap = test.Weapon.Shot == Behavior::Trap;
        EXPECT_EQ(Once(isTrap ? Group(Kind::Parallel, {Attack, Leaf(Kind::LookAtTarget)}) : Attack), test.Result);
        EXPECT_EQ(IsOn(0), test.Fires);
    }
}

TEST_F(TreeActionsTest, OnlyAHardPilotLeadsAndTheWeaponThatNeedsTheLeastTurnSteers) {
    // Guns at 120 and -90 would need courses of -120 and 90 to face the enemy, so the middle one,
    // which needs no turn, sets the course.
    Arm(*Self, {.MountAngle = 120});
    Arm(*Self, {});
    Arm(*Self, {.MountAngle = -90});
    SetVelocity(*Enemy, {0, 10});

    Once(Attack, AiSettings::FromAiLevel(79));
    EXPECT_NEAR(Course(), 0, 0.1f);
    Once(Attack, AiSettings::FromAiLevel(80));
    // The lead is asin(10/20), or 30 degrees, for a shot speed of 20 against a target crossing at
    // 10. A pilot of level 79 aims at the enemy itself.
    EXPECT_NEAR(Course(), 30, 1);

    // The middle gun now points along that lead, so the attack succeeds without ordering a course.
    Self->Body().Turn(30);
    EXPECT_EQ(Once(Targeted(Leaf(Kind::AttackMainTarget, {{"InRange", true}}))), Success);
    EXPECT_FALSE(Self->Controls().Course());
}

TEST_F(TreeActionsTest, OtherTargetsAreAttackedByListAndByTurret) {
    // The turret looks to the side, where the second enemy stands. The main target would need a
    // turn, hence Running for it and Success for the other.
    Arm(*Self, {.MountAngle = 90, .Arc = 30});
    AddShip(UnitSide::Enemy, {0, 25});
    // The order matters, because a sequence stops at its first failure: the search has to fill the
    // list before it is checked and attacked.
    const Json others = Group(Kind::Sequence, {Leaf(Kind::LookForAdditionalTargets), Leaf(Kind::HasAdditionalTargets),
                                               Leaf(Kind::AttackAdditionalTargets)});
    EXPECT_EQ(Once(Attack), Running);
    EXPECT_EQ(Once(Targeted(others)), Success);
    EXPECT_EQ(Once(Leaf(Kind::AttackTurretTargets)), Success);
}

TEST_F(TreeActionsTest, ARepairDroneTurnsOnlyItsRepairWeaponOnItsMotherShip) {
    const auto mother = AddShip(UnitSide::Ally, {10, 0});
    Self = AddDrone(*mother, {});
    auto& gun = Arm(*Self, {});
    auto& beam = Arm(*Self, {.Shot = Behavior::Beam, .Capability = WeaponCapability::RepairAlly});
    const auto select = [](AiWeaponCategory category) { return Leaf(Kind::SelectWeapon, {{"WeaponType", category}}); };

    // Selecting a category that no fitted weapon belongs to fails, which lets a tree fall back to
    // something else.
    EXPECT_EQ(Once(select(AiWeaponCategory::CaptureDrone)), Failure);
    EXPECT_EQ(Once(Group(Kind::Sequence, {select(AiWeaponCategory::Repair), Leaf(Kind::TargetMothership),
                                          Leaf(Kind::MainTargetIsAlly), Leaf(Kind::AttackMainTarget)})),
              Success);
    EXPECT_FALSE(IsOn(0));
    EXPECT_TRUE(IsOn(1));
    EXPECT_EQ(gun.Platform().ActiveTarget(), nullptr);
    EXPECT_EQ(beam.Platform().ActiveTarget(), mother.get());

    // The later selection replaces the earlier one; if they were combined, the plain gun would
    // stay silent.
    Once(Group(Kind::Sequence, {select(AiWeaponCategory::Repair), select(AiWeaponCategory::All), Attack}));
    EXPECT_TRUE(IsOn(0));
}

TEST_F(TreeActionsTest, AChargeIsHeldWhileTheEnergyLastsAndLetGoAtTheTarget) {
    auto& first = Arm(*Self, {.Class = WeaponClass::RequiredCharging, .EnergyCost = 120});
    auto& second = Arm(*Self, {.Class = WeaponClass::RequiredCharging, .EnergyCost = 120});
    auto& pilot = Fly(*Self, Group(Kind::Parallel, {Leaf(Kind::ChargeWeapons), Attack}));

    first.Charge = second.Charge = 0; // A full battery starts a charge that costs more than it holds.
    EXPECT_EQ(Tick(pilot), Running);
    EXPECT_TRUE(IsOn(0));
    EXPECT_FALSE(IsOn(1));

    // One weapon is fully charged and the other half. Facing away, both are held, since letting go
    // is what fires a charge.
    first.Charge = 1;
    second.Charge = 0.5f;
    Self->Body().Turn(90);
    Tick(pilot);
    EXPECT_TRUE(IsOn(0) && IsOn(1));

    // Turn sets the heading and doesn't add to it, so this faces the enemy again. The full charge
    // is released, while the half charge goes on building.
    Self->Body().Turn(0);
    Tick(pilot);
    EXPECT_FALSE(IsOn(0));
    EXPECT_TRUE(IsOn(1));
}

TEST_F(TreeActionsTest, RechargingLastsUntilTheUpperLevelAndNeverBeginsWithoutABattery) {
    auto& pilot = Fly(*Self, Leaf(Kind::RechargeEnergy, {{"MinValue", 0.2}, {"MaxValue", 0.8}}));
    // The order matters, as the same 0.5 gives different results: Success before the level has
    // dropped below 0.2, Failure while recharging towards 0.8, and Success again once 0.85 has
    // ended it.
    const std::pair<float, State> cases[] = {
        {0.5f, Success}, {0.1f, Failure}, {0.5f, Failure}, {0.85f, Success}, {0.5f, Success}};
    for (const auto& [energy, result] : cases) {
        SetLevel(Self->Stats().Energy, energy);
        EXPECT_EQ(Tick(pilot), result) << energy;
    }
    // With a capacity of zero no level could ever be reached, so waiting for one would block the
    // tree for good.
    Self->Stats().Energy = ResourcePool::Energy(0, 0, 0);
    EXPECT_EQ(Tick(pilot), Success);
}

TEST_F(TreeActionsTest, AFiringBeamKeepsTheShipOnTargetAndAGuidedShotIsHeldWhileItCloses) {
    auto& beam = Arm(*Self, {.Class = WeaponClass::Continuous, .Shot = Behavior::Beam, .MountAngle = 40});
    auto& launcher = Arm(*Self, {.Class = WeaponClass::Manageable});
    launcher.Active = true;
    EXPECT_EQ(Once(Targeted(Leaf(Kind::SustainAim))), Failure);
    beam.Active = true;
    EXPECT_EQ(Once(Targeted(Leaf(Kind::SustainAim))), Running);
    // A turn to -40 brings the beam's mount at 40 onto the enemy straight ahead.
    EXPECT_NEAR(Course(), -40, 0.1f);

    auto& pilot = Fly(*Self, Targeted(Leaf(Kind::TrackControllableAmmo)));
    launcher.Guided = AddBullet(UnitSide::Ally, {10, 0}, {5, 0});
    EXPECT_EQ(Tick(pilot), Running);
    EXPECT_TRUE(IsOn(1));
    // The shot flies at 5, so against a target leaving at 5.2 the gap grows by 0.2 a second and
    // holding on is pointless.
    SetVelocity(*Enemy, {5.2f, 0});
    EXPECT_EQ(Tick(pilot), Failure);
}

TEST_F(TreeActionsTest, AHarpoonIsHeldOnAnEnemyAndForHalfASecondAfterItSlipsOff) {
    // A collider whose catch is set by hand; its empty physics update leaves Caught as the test
    // put it.
    struct Hook : Collider {
        using Collider::Collider;
        void UpdatePhysics(float) override {}
        Combat::Unit* ActiveTrigger() const override { return Caught; }
        Combat::Unit* Caught = nullptr;
    };
    auto& harpoon = Arm(*Self, {.Shot = Behavior::Harpoon});
    harpoon.Guided = AddBullet(UnitSide::Ally, {10, 0}, {});
    auto& hook = harpoon.Guided->AddCollider<Hook>();
    auto& pilot = Fly(*Self, Leaf(Kind::HoldHarpoon));

    // The own ship on the hook is let go at once, yet it restarts the half second: the two empty
    // ticks come 0.3 and 0.6 seconds after it, the first within the limit and the second past it.
    // Counted from the enemy, the first would already be too late.
    const std::pair<Unit*, bool> cases[] = {
        {Enemy.get(), true}, {Self.get(), false}, {nullptr, true}, {nullptr, false}};
    for (const auto& [caught, isHeld] : cases) {
        hook.Caught = caught;
        Tick(pilot, 0.3f);
        EXPECT_EQ(IsOn(0), isHeld);
    }
    EXPECT_EQ(Once(Attack), Failure);
}

TEST_F(TreeActionsTest, OnlyWeaponsThatKickAreFiredForTheirRecoil) {
    Arm(*Self, {.Recoil = 0.5f});
    EXPECT_EQ(Once(Leaf(Kind::UseRecoil)), Failure);
    Arm(*Self, {.Recoil = 2});
    EXPECT_EQ(Once(Leaf(Kind::UseRecoil)), Running);
    EXPECT_TRUE(!IsOn(0) && IsOn(1));
}

TEST_F(TreeActionsTest, DevicesAreSwitchedByClassWhenTheyAreReadyAndHaveAKey) {
    // Index 0 has the right class but no key, and index 1 has a key but the wrong class, which
    // leaves index 2.
    Equip(*Self, DeviceClass::Stealth, -1);
    Equip(*Self, DeviceClass::Ghost);
    auto& stealth = Equip(*Self, DeviceClass::Stealth);
    auto& pilot = Fly(*Self, Leaf(Kind::ActivateDevice, {{"DeviceClass", DeviceClass::Stealth}}));

    EXPECT_EQ(Tick(pilot), Success);
    EXPECT_TRUE(!IsOn(0) && !IsOn(1) && IsOn(2));
    stealth.Enabled = false;
    EXPECT_EQ(Tick(pilot), Failure);
}

TEST_F(TreeActionsTest, AShipDetonatesOnlyIfItWillTouchItsTargetWhenTheCountdownEnds) {
    const Json detonate = Targeted(Leaf(Kind::DetonateShip, {{"InRange", true}}));
    Equip<DetonatorDevice>(*Self, DeviceClass::Detonator, 0, nullptr);
    // At 8 the ship falls short of the target and at 12 it has flown past. The successful speed
    // comes last, because the check after the loop reads the orders of that run.
    for (const auto& [speed, result] : {std::pair{8.0f, Failure}, {12.0f, Failure}, {9.5f, Success}}) {
        SetVelocity(*Self, {speed, 0});
        EXPECT_EQ(Once(detonate), result) << speed;
    }
    EXPECT_TRUE(IsOn(0));
}

TEST_F(TreeActionsTest, SpawningRunsUntilEverythingIsOut) {
    EXPECT_EQ(Once(Leaf(Kind::SpawnDrones)), Failure);
    Equip<CloningDevice>(*Self, DeviceClass::ClonningCenter, 0, [&](Vector2, float) {
        return Field.AddHull(UnitSide::Ally, {0, 10});
    });
    auto& pilot = Fly(*Self, Leaf(Kind::SpawnDrones));
    // The first tick only gives the order; the clone appears when the field runs.
    EXPECT_EQ(Tick(pilot), Running);
    Field.Run(0.02f);
    EXPECT_EQ(Tick(pilot), Success);
}

} // namespace
