/*
 * These actions aim and fire weapons. Most attacks find a target point, ask the weapon's platform
 * which course suits it, and compare the ship's error with a tolerance before they call Fire.
 * Charged weapons need two policies: one holds the charge and reserves its energy, and an attack
 * releases it through Fire, with the weapon's Active flag as the signal between them. Guided
 * bullets are split in the same way between the attack that launches them and the policy that
 * holds them.
 */
#include "combat/ai/classic/policies/WeaponActions.h"

#include "combat/ai/AttackHelpers.h"
#include "combat/ai/classic/policies/Piloting.h"
#include "combat/ai/TargetList.h"
#include "combat/bullets/Bullet.h"
#include "combat/weapons/Weapon.h"
#include "combat/weapons/WeaponPlatform.h"
#include "common/math/Approximately.h"

#include <limits>

using GameDatabase::AiBulletBehavior;

namespace Combat::Classic {
namespace {

// A charged weapon fires when it is let go, which waits for the full charge.
void Fire(WeaponSlot slot, ShipControls& controls) {
    if (slot.Weapon.Info().WeaponType != WeaponType::RequiredCharging) return controls.ActivateSystem(slot.Index);
    // Below full charge no order is given here, so that the charging policy's hold goes on.
    if (slot.Weapon.PowerLevel() < 1) return;
    controls.ActivateSystem(slot.Index, false);
    slot.Weapon.Active = false; // This tells the charging policy not to take it up again.
}

void AttackWithGroup(const std::vector<WeaponSlot>& weapons, const Ship& ship, const Ship& enemy, bool directOnly,
                     ShipControls& controls) {
    float smallestError = std::numeric_limits<float>::max();
    std::optional<float> bestCourse;
    for (const auto& slot : weapons) {
        const auto& info = slot.Weapon.Info();
        if (!slot.Weapon.CanBeActivated()) continue;
        if (info.BulletEffectType() == BulletEffectType::ForDronesOnly && !enemy.Is(UnitClass::Drone)) continue;
        const auto target = directOnly ? AttackHelpers::TryGetDirectTarget(slot.Weapon, ship, &enemy)
                                       : AttackHelpers::TryGetTarget(slot.Weapon, ship, &enemy);
        if (!target) continue;

        const float course = slot.Weapon.Platform().OptimalShipCourse(*target);
        // It is negative if the platform can turn far enough by itself: 12 degrees off with an
        // aiming angle of 15 gives -3.
        const float error = CourseError(ship, course) - slot.Weapon.Platform().AutoAimingAngle();
        // Half the spread, the angle that 0.3 of the enemy's scale fills, and one degree to spare.
        // With a spread of 10, a scale of 10 and a distance of 6 that is 5 + 30 + 1 = 36 degrees.
        const float tolerance =
            info.Spread / 2 + AngularRadius(0.3f * enemy.Body().Scale(), OffsetTo(ship, enemy).Length()) + 1;
        const bool isArea = info.BulletType() == AiBulletBehavior::AreaOfEffect;
        // Area and homing weapons fire whatever the error.
        if (isArea || info.BulletType() == AiBulletBehavior::Homing || error < tolerance) Fire(slot, controls);

        // A weapon that its platform already brings to bear has no say in the course.
        if (error < 0 || error > smallestError) continue;
        smallestError = error;
        // An area weapon needs no aim. If its error is the smallest it clears the course, and the
        // ship doesn't turn for a weapon that is further off.
        bestCourse = isArea ? std::nullopt : std::optional(course);
    }
    if (bestCourse) controls.SetCourse(*bestCourse);
}

Action GroupAttackAction(std::vector<WeaponSlot> weapons, AttackOptions options) {
    return [weapons = std::move(weapons), options](Context& context, ShipControls& controls) {
        // Without a target list an attack on secondary targets falls back on the main enemy. With
        // an empty list it does nothing.
        if (options.SecondaryTargets && context.Targets) {
            for (const auto& enemy : context.Targets->Enemies())
                AttackWithGroup(weapons, context.Ship, *enemy, options.DirectOnly, controls);
        } else if (context.Enemy) {
            AttackWithGroup(weapons, context.Ship, *context.Enemy, options.DirectOnly, controls);
        }
    };
}

void AttackDirectly(WeaponSlot slot, const Ship& ship, const Ship* enemy, ShipControls& controls) {
    if (AttackHelpers::CantDetectTarget(ship, enemy) || slot.Weapon.Cooldown() > 0) return;
    const auto& info = slot.Weapon.Info();
    const auto& platform = slot.Weapon.Platform();
    const float distance = OffsetTo(ship, *enemy).Length();
    // The distance is taken nearly from edge to edge. With two ships of scale 5, a range of 10
    // reaches centres that are 14 apart.
    if (info.Range() < distance - 0.4f * (enemy->Body().Scale() + ship.Body().Scale())) return;

    const float course = platform.OptimalShipCourse(enemy->Body().Position());
    const float tolerance =
        info.Spread / 2 + platform.AutoAimingAngle() + AngularRadius(0.4f * enemy->Body().Scale(), distance);
    if (CourseError(ship, course) < tolerance) Fire(slot, controls);
    // The course is set even after a shot, so the ship goes on turning toward the place where the
    // enemy is now.
    controls.SetCourse(course);
}

bool IsClosing(const Unit& bullet, const Ship& enemy) {
    const auto direction = Normalized(enemy.Body().WorldPosition() - bullet.Body().WorldPosition());
    // The velocity is relative to the enemy. A bullet at 10 behind an enemy that flees at 12 gives
    // -2 and isn't closing, while equal velocities still count as closing.
    return Dot(direction, bullet.Body().WorldVelocity() - enemy.Body().WorldVelocity()) >= 0;
}

} // namespace

// The ship-wide group leaves out what this accepts, and CreateAttackAction takes nothing else, so
// the two don't give orders to the same weapon.
bool NeedsOwnPolicy(const Weapon& weapon) {
    const auto effect = weapon.Info().BulletEffectType();
    return effect == BulletEffectType::Special || effect == BulletEffectType::Repair;
}

Action CommonWeaponsAttackAction(const Ship& ship, AttackOptions options) {
    // The weapons are gathered once, when the action is made, and not on each step.
    std::vector<WeaponSlot> weapons;
    for (const auto& slot : Helpers::Weapons(ship))
        if (!NeedsOwnPolicy(slot.Weapon)) weapons.push_back(slot);
    return GroupAttackAction(std::move(weapons), options);
}

Action CommonWeaponsAttackAction(WeaponSlot slot, AttackOptions options) {
    return GroupAttackAction({slot}, options);
}

Action DirectAttackAction(WeaponSlot slot) {
    return
        [=](Context& context, ShipControls& controls) { AttackDirectly(slot, context.Ship, context.Enemy, controls); };
}

Action ProjectileAttackAction(WeaponSlot slot) {
    return [=](Context& context, ShipControls& controls) {
        if (slot.Weapon.Cooldown() > 0) return;
        const auto& ship = context.Ship;
        const auto target = AttackHelpers::LeadTarget(slot.Weapon, ship, *context.Enemy);
        if (!target) return;

        const float course = slot.Weapon.Platform().OptimalShipCourse(*target);
        // A quarter of the spread, where AttackDirectly allows half: a shot at a predicted point
        // is held to a closer aim.
        const float tolerance =
            slot.Weapon.Info().Spread / 4 + slot.Weapon.Platform().AutoAimingAngle() +
            AngularRadius(0.3f * context.Enemy->Body().Scale(), Distance(ship.Body().Position(), *target));
        // It either fires or turns. Once the aim is good, the course is left to other policies.
        if (CourseError(ship, course) < tolerance)
            Fire(slot, controls);
        else
            controls.SetCourse(course);
    };
}

Action HomingAttackAction(WeaponSlot slot) {
    return [=](Context& context, ShipControls& controls) {
        if (AttackHelpers::CantDetectTarget(context.Ship, context.Enemy) || slot.Weapon.Cooldown() > 0) return;
        const auto& info = slot.Weapon.Info();
        const float now = OffsetTo(context.Ship, *context.Enemy).Length();
        const float soon = DistanceAfter(1, context.Ship, *context.Enemy);
        // Being in range within a second is enough: with a range of 90, an enemy at 100 that will
        // be at 85 is fired at. One that goes from 100 to 130 outruns a bullet with a speed of 25,
        // and the shot is saved.
        if (info.Range() < std::min(now, soon) || soon - now > info.BulletSpeed()) return;

        controls.SetCourse(slot.Weapon.Platform().OptimalShipCourse(context.Enemy->Body().Position()));
        Fire(slot, controls);
    };
}

Action ExplosionAttackAction(WeaponSlot slot) {
    return [=](Context& context, ShipControls& controls) {
        if (slot.Weapon.Cooldown() > 0) return;
        // There is no aiming here, only a distance between centres that must be less than the
        // range.
        if (slot.Weapon.Info().Range() > OffsetTo(context.Ship, *context.Enemy).Length()) Fire(slot, controls);
    };
}

Action DroneRepairAction(WeaponSlot slot) {
    return [=](Context& context, ShipControls& controls) {
        const auto* owner = context.Ship.Owner();
        if (!IsActive(owner) || owner->Stats().Armor.Percentage() >= 0.99f || owner->Stats().TimeFromLastHit < 1)
            return;
        // The mother ship takes the enemy's place, so range and aim are checked as for an attack.
        AttackDirectly(slot, context.Ship, owner, controls);
    };
}

Action ChargedWeaponAction(WeaponSlot slot) {
    return [=](Context& context, ShipControls& controls) {
        const float cost = slot.Weapon.Info().EnergyCost();
        if (!slot.Weapon.Active) {
            if (slot.Weapon.PowerLevel() >= 1) return; // An attack has just released it.
            // Lets a weapon start that costs more than the ship can store: at a cost of 120 and a
            // maximum of 100 it would otherwise wait forever. This holds only if no earlier policy
            // of the step has reserved energy.
            const bool isFull =
                Common::ApproximatelyEqual(context.UnusedEnergy, context.Ship.Stats().Energy.MaxValue());
            if (context.UnusedEnergy < cost && !isFull) return;
        }
        // The cost is reserved on each step while the weapon charges or holds, so that later
        // policies which look at the unused energy don't spend it.
        context.UnusedEnergy -= cost;
        controls.ActivateSystem(slot.Index);
    };
}

Action ControlledWeaponAction(WeaponSlot slot, bool secondaryTargets) {
    return [=](Context& context, ShipControls& controls) {
        if (!slot.Weapon.Active) return;
        const Unit* bullet = slot.Weapon.ActiveBullet();
        const auto closesOn = [&](const auto& enemy) {
            // A missing enemy or a bullet that is gone counts as not closing, which leads to an
            // order to let go.
            return enemy && IsActive(bullet) && IsClosing(*bullet, *enemy);
        };
        const bool closesOnAnother =
            secondaryTargets && context.Targets && std::ranges::any_of(context.Targets->Enemies(), closesOn);
        controls.ActivateSystem(slot.Index, closesOn(context.Enemy) || closesOnAnother);
    };
}

Action RecoilAction(WeaponSlot slot) {
    return [=](Context&, ShipControls& controls) {
        controls.ActivateSystem(slot.Index);
        // The engine is stopped so that it doesn't work against the recoil.
        controls.SetThrust(0);
    };
}

Action TrackTargetAction(const Ship& ship, bool trackAlways) {
    return [weapons = Helpers::Weapons(ship), trackAlways](Context& context, ShipControls& controls) {
        for (const auto& slot : weapons) {
            const bool isBeamOn = slot.Weapon.Active && slot.Weapon.Info().BulletType() == AiBulletBehavior::Beam;
            if (!trackAlways && !isBeamOn) continue;
            // The first weapon in the list that finds a target sets the course. One without a
            // target passes the choice to the next.
            if (const auto target = AttackHelpers::TryGetTarget(slot.Weapon, context.Ship, context.Enemy))
                return controls.SetCourse(slot.Weapon.Platform().OptimalShipCourse(*target));
        }
    };
}

} // namespace Combat::Classic
