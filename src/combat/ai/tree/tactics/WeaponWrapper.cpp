/*
 * Derives from a weapon's type, bullet behaviour and energy cost how a pilot aims, fires and holds
 * it. The three strategies are chosen once, on construction, while readiness is asked of the live
 * weapon each time.
 */
#include "combat/ai/tree/tactics/WeaponWrapper.h"

#include "combat/ai/ShipControls.h"
#include "combat/ships/Ship.h"
#include "combat/weapons/WeaponPlatform.h"

namespace Combat::BehaviorTree {
namespace {

using Bullet = GameDatabase::AiBulletBehavior;

constexpr float MinAutoAimingAngle = 5;
constexpr float HighRecoil = 0.1f;

} // namespace

// The choosers read the weapon through Info, so _weapon must stay declared, and thus initialised,
// before the strategies.
WeaponWrapper::WeaponWrapper(int systemId, Combat::Weapon& weapon, GameDatabase::AiDifficultyLevel aiLevel)
    : _systemId(systemId),
      _weapon(&weapon),
      _aiming(ChooseAiming(aiLevel)),
      _activation(ChooseActivation()),
      _controlling(ChooseControlling()) {}

bool WeaponWrapper::HasAutoTargeting() const {
    return Platform().AutoAimingAngle() >= MinAutoAimingAngle;
}

bool WeaponWrapper::HasHighRecoil() const {
    return Info().Recoil > HighRecoil;
}

bool WeaponWrapper::IsReadyToFire() const {
    if (!_weapon->CanBeActivated()) return false;
    if (Has(Bullet::Harpoon) && _weapon->ActiveBullet()) return false;
    // A charging weapon at a level of 0.9 isn't ready yet; at 1 it is.
    return !Has(WeaponType::RequiredCharging) || _weapon->PowerLevel() >= 1;
}

bool WeaponWrapper::IsValidTarget(const Ship& target) const {
    return !Has(WeaponCapability::CaptureDrone) || target.Is(UnitClass::Drone);
}

void WeaponWrapper::Activate(ShipControls& controls) const {
    controls.ActivateSystem(_systemId, !Has(WeaponType::RequiredCharging));
}

// Only the best pilots lead their target.
WeaponWrapper::AimingStrategy WeaponWrapper::ChooseAiming(GameDatabase::AiDifficultyLevel aiLevel) const {
    using enum AimingStrategy;
    if (Has(Bullet::Homing) || Has(Bullet::AreaOfEffect) || Has(Bullet::Trap)) return NoAiming;
    const bool needsLead = Has(Bullet::Projectile) || Has(Bullet::Harpoon);
    return needsLead && aiLevel == GameDatabase::AiDifficultyLevel::Hard ? AimWithPrediction : AimDirectly;
}

WeaponWrapper::ActivationStrategy WeaponWrapper::ChooseActivation() const {
    using enum ActivationStrategy;
    // This test comes first, so a continuous weapon that costs nothing is Always fired, even with
    // a homing bullet that would otherwise wait for range.
    if (Has(WeaponType::Continuous) && Info().EnergyCost() <= 0) return Always;
    // At a fire rate of 1 and an auto-aiming angle of 4, a projectile must be aimed precisely; a
    // rate of 2 or an angle of 5 makes rough aim enough.
    if (Has(Bullet::Projectile))
        return Info().Firerate > 1 || HasAutoTargeting() ? WhenAimedRoughly : WhenAimedPrecisely;
    if (Has(Bullet::Homing) || Has(Bullet::AreaOfEffect)) return WhenInRange;
    if (Has(Bullet::Trap)) return Always;
    if (Has(Bullet::Harpoon)) return HasAutoTargeting() ? WhenAimedRoughly : WhenAimedPrecisely;
    return WhenAimedRoughly;
}

WeaponWrapper::ControllingStrategy WeaponWrapper::ChooseControlling() const {
    using enum ControllingStrategy;
    // Common is tested before the bullet, so even a common harpoon is never held.
    if (Has(WeaponType::Common)) return Never;
    if (Has(Bullet::Harpoon) || Has(WeaponType::Manageable)) return WhenTargetApproaching;
    if (Has(WeaponType::Continuous) && Info().EnergyCost() > 0)
        return Has(Bullet::AreaOfEffect) ? WhenCloseToTarget : WhenHitTarget;
    return Always;
}

} // namespace Combat::BehaviorTree
