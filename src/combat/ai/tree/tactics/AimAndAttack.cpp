/*
 * Works out for each weapon where to aim and whether to fire, then pulls the triggers through the
 * ship's controls. AimAndAttack first turns away weapons that can't be used on the enemy, then Aim
 * computes the firing solution and ShouldFire judges it by the weapon's activation strategy. The
 * three attack functions run this over a weapon list and differ in who picks the target and
 * whether the ship is turned. A solution without an angle neither turns the ship nor fires a
 * weapon that has to be aimed.
 */
#include "combat/ai/tree/tactics/AimAndAttack.h"

#include "combat/ai/AttackHelpers.h"
#include "combat/ai/ShipControls.h"
#include "combat/ai/tree/tactics/Navigation.h"
#include "combat/ai/tree/tactics/ShipWeaponList.h"
#include "combat/ships/Ship.h"
#include "combat/weapons/WeaponPlatform.h"

#include <cmath>

namespace Combat::BehaviorTree {
namespace {

using Aiming = WeaponWrapper::AimingStrategy;
using Activation = WeaponWrapper::ActivationStrategy;

constexpr float HitRadius = 0.4f; // as a share of the target's size
constexpr float PointBlank = 0.1f;
constexpr float AimSlack = 5; // in degrees

// A weapon that needs no aim waits until it reaches the target's far side.
bool IsInAttackRange(const Ship& ship, const Ship& target, const WeaponInfo& weapon) {
    const float distance = Distance(ship.Body().Position(), target.Body().Position());
    // Half the ship's size is taken off and half the target's is added. At a distance of 10 with
    // sizes of 2 and 4 the weapon needs a range of 10 - 1 + 2 = 11.
    return weapon.Range() >= distance - ship.Body().Scale() * 0.5f + target.Body().Scale() * 0.5f;
}

// By how many degrees a weapon may point past the aim point and still fire.
float CalculateSpread(float distance, float enemySize, float weaponSpread) {
    // The distance is negative when the muzzle is within the hit radius, where the formula below
    // would make no sense. So close, nearly any direction hits.
    if (distance <= PointBlank) return weaponSpread + 90;
    // An enemy of size 10 at a distance of 10 fills 45 degrees. With a weapon spread of 10 the
    // caller passes 10 * 0.5 + 5 = 10, which permits (45 + 10) / 2 = 27.5 degrees.
    return (std::atan2(enemySize, distance) * DegreesPerRadian + weaponSpread) * 0.5f;
}

AimingData Aim(const Ship& ship, const Ship& enemy, const WeaponWrapper& weapon) {
    const WeaponInfo& info = weapon.Info();
    if (weapon.Aiming() == Aiming::NoAiming) return {.InRange = IsInAttackRange(ship, enemy, info)};
    if (AttackHelpers::IsHiddenByStealth(ship, enemy)) return {}; // even an ally that is to be repaired

    const Vector2 muzzle = weapon.Platform().Body().WorldPosition();
    const float radius = HitRadius * enemy.Body().Scale();
    AimingData aim{.Position = enemy.Body().Position()};
    if (weapon.Aiming() == Aiming::AimDirectly) {
        aim.Distance = Distance(muzzle, aim.Position) - radius;
    } else {
        // The shot takes over a share of the ship's own velocity, so the target is led by its
        // velocity relative to that share.
        const Vector2 velocity = enemy.Body().Velocity() - ship.Body().Velocity() * info.RelativeVelocityEffect();
        const auto hit =
            Common::Geometry::GetTargetPosition(aim.Position, velocity, muzzle, info.BulletSpeed(), radius);
        // The shot can't catch the target, so there is no aim point.
        if (!hit) return {};
        aim.Position = hit->Position;
        // What the shot flies, not how far away the target is now: a speed of 20 for 1.5 seconds
        // makes 30.
        aim.Distance = info.BulletSpeed() * hit->TimeInterval;
    }

    aim.InRange = info.Range() >= aim.Distance;
    // Out of range the angle stays empty, which keeps the ship from turning for a weapon that
    // can't reach.
    if (aim.InRange) aim.Angle = weapon.Platform().OptimalShipCourse(aim.Position);
    return aim;
}

bool ShouldFire(const Ship& ship, const Ship& enemy, const WeaponWrapper& weapon, const AimingData& aim) {
    // Comes first, so such a weapon fires even with an empty solution, for instance at an enemy
    // hidden by stealth.
    if (weapon.Activation() == Activation::Always) return true;
    if (weapon.Activation() == Activation::WhenInRange) return aim.InRange;
    if (!aim.Angle) return false;

    float error = CourseError(ship, *aim.Angle);
    // A turret can make up for part of the error by itself, but not while it follows some other
    // target. An error of 25 with an auto-aiming angle of 20 counts as 5.
    const Ship* turretTarget = weapon.Platform().ActiveTarget();
    if (weapon.Activation() == Activation::WhenAimedRoughly && (!turretTarget || turretTarget == &enemy))
        error -= weapon.Platform().AutoAimingAngle();
    return CalculateSpread(aim.Distance, enemy.Body().Scale(), weapon.Info().Spread * 0.5f + AimSlack) >= error;
}

// It answers whether the shot counts as an attack. A mine that is laid far from the enemy doesn't.
bool Fire(const WeaponWrapper& weapon, const AimingData& aim, ShipControls& controls) {
    if (!aim.ReadyToFire) return false;
    weapon.Activate(controls);
    return aim.InRange;
}

} // namespace

AimingData AimAndAttack(const Ship& ship, const Ship& enemy, const WeaponWrapper& weapon) {
    // The empty answer has no angle and isn't ready, so callers need no check of their own.
    if (!weapon.IsReadyToFire() || !weapon.IsValidTarget(enemy)) return {};
    AimingData aim = Aim(ship, enemy, weapon);
    aim.ReadyToFire = ShouldFire(ship, enemy, weapon, aim);
    return aim;
}

AttackState AttackWhileStandingStill(const Ship& ship, const Ship* enemy, const ShipWeaponList& weapons,
                                     ShipControls& controls) {
    if (!IsActive(enemy)) return AttackState::Failed;

    bool isAttacking = false;
    // The compound assignment doesn't short-circuit, so every weapon gets its turn even after one
    // has fired.
    for (const auto& weapon : weapons) isAttacking |= Fire(weapon, AimAndAttack(ship, *enemy, weapon), controls);
    return isAttacking ? AttackState::Attacking : AttackState::Failed;
}

AttackState AttackWithAllWeapons(const Ship& ship, const Ship* enemy, const ShipWeaponList& weapons,
                                 ShipControls& controls) {
    if (!IsActive(enemy)) return AttackState::Failed;

    bool isAttacking = false;
    std::optional<float> course;
    for (const auto& weapon : weapons) {
        const AimingData aim = AimAndAttack(ship, *enemy, weapon);
        isAttacking |= Fire(weapon, aim, controls);
        // On a tie the later weapon in the list wins. A weapon that has just fired takes part too,
        // which keeps the ship on its target.
        if (aim.Angle && (!course || CourseError(ship, *aim.Angle) <= CourseError(ship, *course))) course = aim.Angle;
    }

    if (course) controls.SetCourse(*course);
    if (isAttacking) return AttackState::Attacking;
    // Nothing counted as an attack, but the ship is turning towards a solution.
    return course ? AttackState::Aiming : AttackState::Failed;
}

bool AttackTurretTargets(const Ship& ship, const ShipWeaponList& weapons, ShipControls& controls) {
    bool isAttacking = false;
    for (const auto& weapon : weapons) {
        const auto& platform = weapon.Platform();
        // Aiming may give the platform a target, so it is read again below. A weapon that needs no
        // aim isn't asked, and fires only if its platform already has one.
        if (!IsActive(platform.ActiveTarget()) && weapon.Aiming() != Aiming::NoAiming) weapon.Weapon().Aim();

        const Ship* target = platform.ActiveTarget();
        if (IsActive(target)) isAttacking |= Fire(weapon, AimAndAttack(ship, *target, weapon), controls);
    }
    return isAttacking;
}

} // namespace Combat::BehaviorTree
