/*
 * Adds the attack policies to a strategy. Their order matters, because they run one after another
 * on the same controls and the same unused energy: the main enemy comes first, then the secondary
 * targets. The pilot's level sets how much of the time it attends and whether it leads its
 * targets. The weapons are read while the strategy is built, so each of them gets its policies
 * once.
 */
#include "combat/ai/classic/strategies/Rules.h"

#include "combat/ai/classic/policies/Conditions.h"
#include "combat/ai/classic/policies/WeaponActions.h"
#include "combat/weapons/Weapon.h"

#include <algorithm>

namespace Combat::Classic {
namespace {

constexpr int LevelToLeadTargets = 100;
constexpr int LevelAlwaysAwake = 30;

Condition AwakeToAttack(int level) {
    // The share of time awake is 10 percent at level 0, 55 at level 15 and 100 from level 30 on.
    return Awake(3 * std::min(level, LevelAlwaysAwake) + 10);
}

// It is empty for a weapon that fires with the others, and for a trap or a harpoon, which these pilots can't use alone.
Action CreateAttackAction(WeaponSlot slot, int level) {
    // Callers test the result before they add it, since performing a policy with an empty action
    // would throw.
    if (!NeedsOwnPolicy(slot.Weapon)) return nullptr;
    const auto& info = slot.Weapon.Info();
    // A manageable weapon leads its target at any level.
    const bool leadsTarget = info.WeaponType == WeaponType::Manageable || level >= LevelToLeadTargets;
    switch (info.BulletType()) {
        using enum GameDatabase::AiBulletBehavior;
    case Projectile: return leadsTarget ? ProjectileAttackAction(slot) : DirectAttackAction(slot);
    case Homing: return HomingAttackAction(slot);
    case Beam: return DirectAttackAction(slot);
    case AreaOfEffect: return ExplosionAttackAction(slot);
    case Trap:
    case Harpoon: break;
    }
    return nullptr;
}

void GuideBullet(Strategy& strategy, WeaponSlot slot, bool secondaryTargets) {
    if (slot.Weapon.Info().WeaponType == WeaponType::Manageable)
        strategy.AddPolicy(AlwaysTrue(), ControlledWeaponAction(slot, secondaryTargets));
}

void RepairMothership(Strategy& strategy, WeaponSlot slot) {
    if (slot.Weapon.Info().BulletEffectType() == BulletEffectType::Repair)
        strategy.AddPolicy(Recharged(strategy), DroneRepairAction(slot));
}

} // namespace

Condition Recharged(const Strategy& strategy) {
    // Attacks go on until the energy falls to 10 percent, then pause until it is back at 90. The
    // conditions made for one strategy share its flag, so they pause and resume together.
    return EnergyRecharged(0.1f, 0.9f, strategy.IsRecharging);
}

void AttackIfInRange(Strategy& strategy, const Ship& ship, int level) {
    const auto weapons = Helpers::Weapons(ship);
    const auto awake = AwakeToAttack(level);
    // While the pilot is inattentive the first test decides, and the recharge test with its flag
    // isn't reached.
    const auto canAttack = All({awake, Recharged(strategy)});
    const bool directOnly = level < LevelToLeadTargets;

    strategy.AddPolicy(AlwaysTrue(), TrackTargetAction(ship, false));
    strategy.AddPolicy(canAttack, CommonWeaponsAttackAction(ship, {.DirectOnly = directOnly}));
    for (const auto& slot : weapons) {
        GuideBullet(strategy, slot, false);
        RepairMothership(strategy, slot);
        // These weapons fire only while more than half of the energy is unused, which leaves the
        // lower half to the common weapons.
        if (auto attack = CreateAttackAction(slot, level))
            strategy.AddPolicy(All({awake, HasEnergy(0.5f), Recharged(strategy)}), std::move(attack));
        // Charging comes after the attacks on the main enemy. If one of them has just released the
        // weapon, this policy finds it inactive at full power and doesn't order it held again.
        if (slot.Weapon.Info().WeaponType == WeaponType::RequiredCharging)
            strategy.AddPolicy(AlwaysTrue(), ChargedWeaponAction(slot));
    }

    strategy.AddPolicy(canAttack,
                       CommonWeaponsAttackAction(ship, {.DirectOnly = directOnly, .SecondaryTargets = true}));
    // A second order for guided bullets, which also counts the enemies of the target list. The
    // first one judged by the main enemy alone.
    for (const auto& slot : weapons) GuideBullet(strategy, slot, true);
    // From level 30 on the pilot is awake all the time, and this policy would have nothing to do.
    // Below that it still turns toward the enemy while it isn't firing.
    if (level < LevelAlwaysAwake) strategy.AddPolicy(Not(awake), TrackTargetAction(ship, true));
}

void AttackIfTooClose(Strategy& strategy, const Ship& ship, float minDistance, int level) {
    const auto awake = AwakeToAttack(level);

    strategy.AddPolicy(AlwaysTrue(), TrackTargetAction(ship, false));
    strategy.AddPolicy(All({awake, DistanceBetween(0, minDistance), Recharged(strategy)}),
                       CommonWeaponsAttackAction(ship, {.DirectOnly = level < LevelToLeadTargets}));
    for (const auto& slot : Helpers::Weapons(ship)) {
        GuideBullet(strategy, slot, false);
        // The shorter limit counts: with a minimum distance of 8, a weapon with a range of 20
        // fires within 8, and one with a range of 5 within 5.
        const auto isClose = DistanceBetween(0, std::min(slot.Weapon.Info().Range(), minDistance));
        if (auto attack = CreateAttackAction(slot, level))
            strategy.AddPolicy(All({awake, HasEnergy(0.5f), isClose, Recharged(strategy)}), std::move(attack));
    }
}

void DroneRepair(Strategy& strategy, const Ship& ship) {
    // Weapons without a repair effect add no policy. Neither wakefulness nor distance to an enemy
    // is asked here.
    for (const auto& slot : Helpers::Weapons(ship)) RepairMothership(strategy, slot);
}

} // namespace Combat::Classic
