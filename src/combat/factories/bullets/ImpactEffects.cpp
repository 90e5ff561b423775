#include "combat/factories/bullets/ImpactEffects.h"

#include "combat/bullets/Bullet.h"
#include "combat/collision/CollisionActions.h"
#include "combat/collision/EffectActions.h"
#include "combat/collision/ProgressiveDamageAction.h"
#include "combat/factories/bullets/BulletFamily.h"
#include "combat/ships/Ship.h"
#include "combat/weapons/BulletStats.h"
#include "database/records/Ammunition.h"

namespace Combat {
namespace {

// An unknown kind of effect gives no action.
CollisionAction CreateAction(const GameDatabase::ImpactEffect& effect, BulletImpactType impact, Bullet& bullet,
                             const BulletStats& stats, const BulletFamily& family) {
    const float damage = effect.Power * stats.DamageMultiplier();
    const float power = effect.Power * stats.EffectPowerMultiplier();
    const auto side = family.Owner.Side();

    using enum GameDatabase::ImpactEffectType;
    switch (effect.Type) {
    case Damage: return DealDamageAction(effect.DamageType, damage, impact);
    case ProgressiveDamage: return ProgressiveDamageAction(effect.DamageType, damage, effect.Factor, impact);
    case SiphonHitPoints: return SiphonHitPointsAction(effect.DamageType, damage, effect.Factor, impact);
    case Devour: return DevourAction(effect.DamageType, damage, impact);
    case DrainShield: return DamageShieldAction(damage, impact);
    case DrainEnergy: return DrainEnergyAction(power, impact);
    case IgnoreShield: return IgnoreShieldAction();
    case Repair: return RepairAction(damage, impact, effect.DamageType, effect.Factor, side);
    case RechargeShield: return RechargeShieldAction(damage, impact, effect.Factor, side);
    case RechargeEnergy:
        return RechargeEnergyAction(power * stats.Modifier.EnergyCostMultiplier.Value(), impact, effect.Factor, side);
    case Push: return PushAction(power, impact);
    case Pull: return PushAction(-power, impact);
    case PushFromCenter: return RadialPushAction(power, impact);
    case PullToCenter: return RadialPushAction(-power, impact);
    case SlowDown: return SlowDownAction(power, impact);
    case Teleport: return TeleportAction(family.Battle.Effects, stats.Color, effect.Power);
    case CaptureDrones: return AffectDroneAction(DroneEffect::Capture, impact);
    case DriveDronesCrazy: return AffectDroneAction(DroneEffect::DriveCrazy, impact);
    case RestoreLifetime:
        bullet.Lifetime().Take(bullet.Lifetime().Max() * effect.Factor);
        return RestoreLifeAction(bullet.Lifetime(), effect.Power, impact);
    }
    return nullptr;
}

} // namespace

CollisionBehaviour CreateCollisionBehaviour(Bullet& bullet, const GameDatabase::Ammunition& ammunition,
                                            const BulletStats& stats, const BulletFamily& family) {
    CollisionBehaviour behaviour;
    behaviour.reserve(ammunition.Effects.size() + 1 + 2 * ammunition.Triggers.size()); // A hit adds a look and a sound.
    for (const auto& effect : ammunition.Effects)
        if (auto action = CreateAction(effect, ammunition.ImpactType, bullet, stats, family))
            behaviour.push_back(std::move(action));
    if (ammunition.ImpactType == BulletImpactType::HitFirstTarget)
        behaviour.push_back(ammunition.Body.HitPoints >= 1 ? DetonateAtTargetAction() : SelfDestructAction());
    return behaviour;
}

} // namespace Combat
