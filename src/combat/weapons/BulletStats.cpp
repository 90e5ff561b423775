#include "combat/weapons/BulletStats.h"

#include "database/records/Ammunition.h"

#include <algorithm>

using GameDatabase::AiBulletBehavior;
using GameDatabase::BulletImpactType;

namespace Combat {
namespace {

WeaponCapability CapabilityOf(GameDatabase::ImpactEffectType effect) {
    using enum GameDatabase::ImpactEffectType;
    switch (effect) {
    case Damage:
    case DrainEnergy:
    case SiphonHitPoints:
    case DrainShield: return WeaponCapability::DamageEnemy;
    case Repair: return WeaponCapability::RepairAlly;
    case CaptureDrones:
    case DriveDronesCrazy: return WeaponCapability::CaptureDrone;
    case RechargeShield:
    case RechargeEnergy: return WeaponCapability::RechargeAlly;
    default: return WeaponCapability::None;
    }
}

BulletEffectType EffectTypeOf(BulletImpactType type) {
    switch (type) {
    case BulletImpactType::HitFirstTarget:
    case BulletImpactType::HitAllTargets: return BulletEffectType::Common;
    case BulletImpactType::DamageOverTime: return BulletEffectType::DamageOverTime;
    }
    return BulletEffectType::Special;
}

} // namespace

BulletStats::BulletStats(const GameDatabase::Ammunition& ammunition, const Constructor::WeaponStatModifier& modifier,
                         bool isNested)
    : Modifier(modifier),
      _ammunition(ammunition),
      _body(ammunition.Body),
      _nestedMultiplier(isNested ? modifier.AoeRadiusMultiplier.Value() : 1) {
    BehaviorType = _body.AiBulletBehavior;
    EffectType = EffectTypeOf(ammunition.ImpactType);
    for (const auto& effect : ammunition.Effects) Capability |= CapabilityOf(effect.Type);
    Color = modifier.Color.value_or(_body.Color);
    EnergyCost = _body.EnergyCost * modifier.EnergyCostMultiplier.Value();
    ActivationCost = ammunition.Controller.Continuous() ? EnergyCost * _body.Lifetime : EnergyCost;
    BulletSpeed = _body.Velocity * modifier.VelocityMultiplier.Value();
    RelativeVelocityEffect = _body.ParentVelocityEffect;
    IsBoundToCannon = _body.AttachedToParent;
}

float BulletStats::GetBulletSpeed(Common::Random& random) const {
    return Vary(BulletSpeed * _nestedMultiplier, random);
}

float BulletStats::GetBulletLifetime(Common::Random& random) const {
    if (_body.Lifetime > 0) return Vary(_body.Lifetime, random);
    return Vary(BulletSpeed > 0 ? _body.Range * RangeMultiplier() / BulletSpeed : 0, random);
}

float BulletStats::Range() const {
    return _body.Range * RangeMultiplier() * _nestedMultiplier;
}

float BulletStats::Weight() const {
    return _body.Weight * SizeMultiplier() * Modifier.WeightMultiplier.Value();
}

float BulletStats::BodySize() const {
    return _body.Size * SizeMultiplier() * (IsAoe() ? Modifier.AoeRadiusMultiplier.Value() : 1);
}

float BulletStats::Length() const {
    return _body.Length * SizeMultiplier() * _nestedMultiplier;
}

float BulletStats::HitPoints() const {
    return HitPointsMultiplier * static_cast<float>(_body.HitPoints) * Modifier.HitPointsMultiplier.Value();
}

float BulletStats::FlashSize() const {
    return _body.Size * SizeMultiplier();
}

float BulletStats::FlashTime() const {
    return std::max(_ammunition.Controller.Continuous() ? _body.Lifetime * SizeMultiplier() : 0, ShortestFlash);
}

float BulletStats::BulletHitRange() const {
    const bool flies = BehaviorType != AiBulletBehavior::Beam && BehaviorType != AiBulletBehavior::AreaOfEffect;
    return flies ? Range() + BodySize() : Range();
}

float BulletStats::Recoil() const {
    return Weight() * BulletSpeed * _ammunition.Controller.StartingVelocityMultiplier() * _body.ParentVelocityEffect;
}

bool BulletStats::IsAoe() const {
    const auto type = _ammunition.ImpactType;
    return (type == BulletImpactType::HitAllTargets || type == BulletImpactType::DamageOverTime) &&
           !_ammunition.Effects.empty();
}

} // namespace Combat
