/*
 * Runs single policies of the classic AI on a small field and reads the controls they leave
 * behind. A test places ships, and where needed a gun or a shot, wraps them in a Context and
 * compares course, thrust and activated systems with figures that follow from the geometry. The
 * larger rule sets sit in tables whose rows get a field of their own, so rows don't affect one
 * another. The two energy tests instead keep a flag or a context across calls, and there the order
 * of the calls matters.
 */
#include "combat/ai/classic/policies/Conditions.h"
#include "combat/ai/classic/policies/DeviceActions.h"
#include "combat/ai/classic/policies/MovementActions.h"
#include "combat/ai/classic/policies/WeaponActions.h"
#include "combat/ai/ProvingGround.h"
#include "combat/ai/ShipControls.h"
#include "combat/ai/ThreatAnalyzer.h"
#include "combat/ai/ThreatList.h"

#include <gtest/gtest.h>

using namespace Combat;
using namespace Combat::Classic;

namespace {

constexpr std::optional<float> NoCourse;

// Starts from fresh controls, so what comes back was ordered by this one call. An action that
// reads threats needs the list passed in.
ShipControls Perform(const Action& action, Ship& ship, const Ship& enemy, const ThreatList* threats = nullptr) {
    Context context(ship, &enemy, nullptr, threats, 0);
    ShipControls controls;
    action(context, controls);
    return controls;
}

// The difference is taken as an angle, so -90 and 270 count as the same course. When neither side
// has a course, both fall back to 0 and pass.
void ExpectCourse(const ShipControls& controls, std::optional<float> course) {
    ASSERT_EQ(controls.Course().has_value(), course.has_value());
    EXPECT_NEAR(DeltaAngle(controls.Course().value_or(0), course.value_or(0)), 0, 0.3f);
}

} // namespace

TEST(ClassicConditions, EnergyStaysLowUntilItIsRecharged) {
    ProvingGround field;
    auto& ship = field.AddAlly();
    // The shared flag carries the low state between calls, so the rows must stay in order: 0.09
    // begins it, 0.89 is still short of 0.9, and 0.91 ends it.
    const auto recharged = EnergyRecharged(0.1f, 0.9f, std::make_shared<bool>(false));
    for (const auto& [energy, holds] : {std::pair{0.11f, true}, {0.09f, false}, {0.89f, false}, {0.91f, true}}) {
        field.SetFraction(ship.Stats().Energy, energy);
        EXPECT_EQ(recharged({ship, nullptr, nullptr, nullptr, 0}), holds) << energy;
    }
}

TEST(ClassicActions, SteerByTheirRules) {
    const auto ram = RammingAction(std::make_shared<bool>(), -1, -1);
    // Circling between 8 and 12 aims at a tangent to the middle radius of 10; with the centre 20
    // away that is asin(10/20), or 30 degrees. A side of 1 gives -30 in KeepDistanceAction but +30
    // in FlyAroundAction, and 0 takes the side nearer to the heading. Ramming leads by asin(6/10),
    // or 36.9 degrees. EscapeAction(10) ignores an enemy at (10, -1), which is about 10.05 away.
    const struct {
        Action Steer;
        BodyOptions Own;
        BodyOptions Enemy;
        std::optional<float> Course;
        float Thrust;
    } cases[] = {
        {FollowAction(5), {.Rotation = 70}, {.Position = {0, 8}}, 90, 1},
        {FollowAction(5), {}, {.Position = {0, 8}}, 90, 0},
        {FollowAction(5), {}, {.Position = {0, 6.9f}}, NoCourse, 0},
        {FollowAction(5), {.Velocity = {0, 9.6f}}, {.Position = {0, 8}}, NoCourse, 0},
        {KeepDistanceAction(8, 12, 1), {}, {.Position = {20, 0}}, -30, 0},
        {KeepDistanceAction(8, 12, -1), {.Rotation = 20}, {.Position = {20, 0}}, 30, 1},
        {KeepDistanceAction(8, 12, 0), {.Rotation = -20}, {.Position = {20, 0}}, -30, 1},
        {KeepDistanceAction(8, 12, 1), {}, {.Position = {13, 0}}, NoCourse, 0},
        {KeepDistanceAction(8, 12, 1), {}, {.Position = {5, 0}}, -112.5f, 0},
        {FlyAroundAction({20, 0}, 10, 1), {.Rotation = 20}, {.Position = {0, 50}}, 30, 1},
        {EscapeAction(20), {}, {.Position = {10, -1}, .Velocity = {-10, 0}}, 45, 1},
        {EscapeAction(10), {}, {.Position = {10, -1}, .Velocity = {-10, 0}}, NoCourse, 0},
        {StayBehindAction(5, 10, 20), {}, {.Position = {0, 10}}, 180, 1},
        {StayBehindAction(1, 4, 20), {}, {.Position = {0, 10}}, 90, 1},
        {ram, {.Rotation = 20}, {.Position = {8, 0}, .Velocity = {0, 6}}, 36.9f, 1},
        {ram, {}, {.Position = {8, 0}, .Velocity = {11, 0}}, NoCourse, 0},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(&test - cases);
        ProvingGround field;
        auto& ship = field.AddAlly(test.Own);
        const auto controls = Perform(test.Steer, ship, field.AddEnemy(test.Enemy));
        ExpectCourse(controls, test.Course);
        EXPECT_EQ(controls.Thrust(), test.Thrust);
    }
}

TEST(ClassicActions, AShipTurnsAwayFromAShotAndAShieldTowardIt) {
    ProvingGround field;
    auto& ship = field.AddAlly({.Velocity = {5, 0}});
    auto& enemy = field.AddEnemy({.Position = {0, 50}});
    // Ship and shot both reach (10, 0) after two seconds, which makes the shot a threat. The
    // shield's 45 degrees point at where the shot is now.
    field.AddShot({.Position = {10, 10}, .Velocity = {0, -5}});
    ThreatList threats;
    threats.Update(ship, ThreatAnalyzer::IsThreat);

    ExpectCourse(Perform(AvoidThreatsAction(), ship, enemy, &threats), -10);
    const auto shielding = Perform(ShieldAction(0), ship, enemy, &threats);
    ExpectCourse(shielding, 45);
    EXPECT_TRUE(shielding.IsSystemActivated(0));
}

TEST(ClassicActions, WeaponsFireWhenTheyAreAimed) {
    using enum GameDatabase::AiBulletBehavior;
    using Aim = Action (*)(WeaponSlot);
    // Lambdas without captures convert to plain function pointers, so they fit in one table with
    // the named attack actions.
    const Aim group = [](WeaponSlot slot) { return CommonWeaponsAttackAction(slot, {}); };
    const Aim poorGroup = [](WeaponSlot slot) { return CommonWeaponsAttackAction(slot, {.DirectOnly = true}); };
    const BodyOptions crossing{.Position = {8, 0}, .Velocity = {0, 10}};
    const BodyOptions overlapping{.Position = {0.3f, 0.3f}};
    // The lead of 30 degrees is asin(10/20), which fits a shot speed of 20 against a target
    // crossing at 10. A gun mounted at 30 already points there and needs no course.
    const struct {
        Aim Attack;
        ProvingGround::Gun Gun;
        BodyOptions Enemy;
        bool Fires;
        std::optional<float> Course;
    } cases[] = {
        {group, {}, crossing, false, 30},
        {poorGroup, {}, crossing, true, 0},
        {group, {.MountAngle = 90}, {.Position = {8, 0}}, false, -90},
        {group, {}, {.Position = {11, 0}}, false, NoCourse},
        {group, {}, overlapping, true, 45},
        {group, {.Bullet = Homing}, {.Position = {0, 8}}, true, 90},
        {group, {.Bullet = AreaOfEffect}, {.Position = {0, 8}}, true, NoCourse},
        {group, {.Effect = BulletEffectType::ForDronesOnly}, {.Position = {8, 0}}, false, NoCourse},
        {DirectAttackAction, {}, overlapping, true, 45},
        {DirectAttackAction, {}, {.Position = {0, 11.5f}}, false, 90},
        {ProjectileAttackAction, {}, crossing, false, 30},
        {ProjectileAttackAction, {.MountAngle = 30}, crossing, true, NoCourse},
        {HomingAttackAction, {}, {.Position = {0, 14}, .Velocity = {0, -5}}, true, 90},
        {HomingAttackAction, {}, {.Position = {0, 5}, .Velocity = {0, 21}}, false, NoCourse},
        {ExplosionAttackAction, {}, {.Position = {0, 9}}, true, NoCourse},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(&test - cases);
        ProvingGround field;
        auto& ship = field.AddAlly();
        field.Arm(ship, test.Gun);
        const auto controls = Perform(test.Attack(Helpers::Weapons(ship)[0]), ship, field.AddEnemy(test.Enemy));
        EXPECT_EQ(controls.IsSystemActivated(0), test.Fires);
        ExpectCourse(controls, test.Course);
    }
}

TEST(ClassicActions, ChargedWeaponsShareTheEnergyOfAStep) {
    ProvingGround field;
    auto& ship = field.AddAlly();
    const float capacity = ship.Stats().Energy.MaxValue();
    field.Arm(ship, {.Class = GameDatabase::WeaponClass::RequiredCharging, .EnergyCost = 1.5f * capacity});
    field.Arm(ship, {.Class = GameDatabase::WeaponClass::RequiredCharging, .EnergyCost = 0.1f * capacity});
    // Both actions get the same context and controls, so the second meets what the first has
    // claimed. Alone, its tenth of the capacity would be affordable.
    Context context(ship, nullptr, nullptr, nullptr, 0);
    ShipControls controls;
    for (const auto& slot : Helpers::Weapons(ship)) ChargedWeaponAction(slot)(context, controls);
    EXPECT_TRUE(controls.IsSystemActivated(0)); // A full ship starts even what it can't finish.
    EXPECT_FALSE(controls.IsSystemActivated(1));
}
