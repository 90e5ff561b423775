#include "constructor/stats/WeaponDamage.h"

#include "database/AmmunitionClasses.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>
#include <tuple>

namespace Constructor {
namespace {

using GameDatabase::Ammunition;
using GameDatabase::AmmunitionObsoleteStats;
using GameDatabase::BulletImpactType;
using GameDatabase::BulletTrigger_SpawnBullet;
using GameDatabase::DamageType;
using GameDatabase::WeaponStats;

constexpr float DamageInfo::*DamageKinds[] = {&DamageInfo::Kinetic,    &DamageInfo::Heat,   &DamageInfo::Energy,
                                              &DamageInfo::Corrosive,  &DamageInfo::Repair, &DamageInfo::Shield,
                                              &DamageInfo::EnergyDrain};

// --- Ammunition of the older form

using enum GameDatabase::AmmunitionClassObsolete;
using GameDatabase::AmmunitionClasses::IsBeam;

// Damage that is given for a second and not for a hit.
bool IsLasting(GameDatabase::AmmunitionClassObsolete type) {
    return type == Acid || type == Aura || type == DamageOverTime || type == PlasmaWeb;
}

float GetDps(const AmmunitionObsoleteStats& ammunition, float rate) {
    const auto type = ammunition.AmmunitionClass;
    const float lifetime = ammunition.LifeTime;
    if (type > HomingCarrier) return 0;
    if (IsLasting(type)) return ammunition.Damage;
    if (IsBeam(type)) return ammunition.Damage * lifetime * (lifetime >= 0.5f ? 0.5f : 1) * rate;
    if (type == AcidRocket) return ammunition.Damage * lifetime * rate;
    return ammunition.Damage * rate;
}

float GetContinuousDps(const AmmunitionObsoleteStats& ammunition) {
    const auto type = ammunition.AmmunitionClass;
    return IsBeam(type) || (IsLasting(type) && type != Acid) ? ammunition.Damage : 0;
}

float GetDamage(const AmmunitionObsoleteStats& ammunition) {
    const auto type = ammunition.AmmunitionClass;
    return IsLasting(type) && type != Aura ? 0 : GetDps(ammunition, 1);
}

// --- Ammunition of today

DamageInfo GetEffects(const Ammunition& ammunition, float powerFactor) {
    using enum GameDatabase::ImpactEffectType;
    DamageInfo info;
    const auto mark = [&](WeaponSpecialEffect effect) { info.Effects = info.Effects | effect; };
    for (const auto& effect : ammunition.Effects) {
        const float power = effect.Power * powerFactor;
        switch (effect.Type) {
        case ProgressiveDamage: mark(WeaponSpecialEffect::ProgressiveDamage); [[fallthrough]];
        case Damage:
        case SiphonHitPoints:
        case Devour: info = info.Add(power, effect.DamageType); break;
        case DrainEnergy: info.EnergyDrain += power; break;
        case RechargeEnergy: info.EnergyDrain -= power; break;
        case DrainShield: info.Shield += power; break;
        case RechargeShield: info.Shield -= power; break;
        case Repair: info.Repair += power; break;
        case SlowDown: mark(WeaponSpecialEffect::SlowTarget); break;
        case CaptureDrones:
        case DriveDronesCrazy: mark(WeaponSpecialEffect::DisruptDrones); break;
        case Teleport: mark(WeaponSpecialEffect::TeleportTarget); break;
        case IgnoreShield: mark(WeaponSpecialEffect::ShieldPierce); break;
        default: break;
        }
    }
    return info;
}

float GetSpawnRate(const Ammunition& ammunition, const GameDatabase::BulletTrigger& trigger, float rate) {
    if (ammunition.ImpactType != BulletImpactType::HitAllTargets &&
        ammunition.ImpactType != BulletImpactType::DamageOverTime)
        return 1;
    if (trigger.Condition != GameDatabase::BulletTriggerCondition::Hit) return 1;
    return trigger.Cooldown > 0 ? 1 / trigger.Cooldown : rate;
}

// Follows the bullets that bullets spawn. One that spawns itself in several ways has endless paths to the same few
// results, so each is worked out once.
class BulletTree {
public:
    static constexpr int MaxNesting = 100;

    DamageInfo GetDps(const Ammunition& ammunition, float rate, float power, int nesting) {
        const auto known = _damage.find({&ammunition, rate, power, nesting});
        if (known != _damage.end()) return known->second;

        auto info = GetSpawnDps(ammunition, rate, power, nesting);
        if (ammunition.ImpactType == BulletImpactType::DamageOverTime)
            info = info + GetEffects(ammunition, power) * rate * ammunition.Body.Lifetime;
        else if (ammunition.ImpactType == BulletImpactType::HitFirstTarget ||
                 ammunition.ImpactType == BulletImpactType::HitAllTargets)
            info = info + GetEffects(ammunition, power) * rate;
        return _damage[{&ammunition, rate, power, nesting}] = info;
    }

    DamageInfo GetContinuousDps(const Ammunition& ammunition) {
        const auto spawned = GetSpawnDps(ammunition, 0, 1, 0);
        return ammunition.ImpactType == BulletImpactType::DamageOverTime ? spawned + GetEffects(ammunition, 1)
                                                                         : spawned;
    }

    float GetAoe(const Ammunition& ammunition, int nesting) {
        const auto known = _areas.find({&ammunition, nesting});
        if (known != _areas.end()) return known->second;

        float area = GetOwnAoe(ammunition, nesting);
        ForEachSpawned(ammunition, nesting, [&](const auto&, const BulletTrigger_SpawnBullet& spawn) {
            area = std::max(area, GetAoe(*spawn.Ammunition, nesting + 1) * (spawn.Size > 0 ? spawn.Size : 1));
        });
        return _areas[{&ammunition, nesting}] = area;
    }

private:
    template <class Visit> static void ForEachSpawned(const Ammunition& ammunition, int nesting, Visit visit) {
        if (nesting >= MaxNesting) return;
        for (const auto& trigger : ammunition.Triggers) {
            const auto* spawn = trigger.Form.template As<BulletTrigger_SpawnBullet>();
            if (!spawn || !spawn->Ammunition) continue;
            if (spawn->MaxNestingLevel >= 1 && spawn->MaxNestingLevel < nesting) continue;
            visit(trigger, *spawn);
        }
    }

    DamageInfo GetSpawnDps(const Ammunition& ammunition, float rate, float power, int nesting) {
        DamageInfo info;
        ForEachSpawned(ammunition, nesting, [&](const auto& trigger, const BulletTrigger_SpawnBullet& spawn) {
            info = info + GetDps(*spawn.Ammunition, spawn.PowerMultiplier > 0 ? spawn.PowerMultiplier : 1,
                                 GetSpawnRate(ammunition, trigger, rate), nesting + 1) *
                              power;
        });
        return info;
    }

    static float GetOwnAoe(const Ammunition& ammunition, int nesting) {
        using enum GameDatabase::BulletShape;
        const auto& body = ammunition.Body;
        switch (body.BulletPrefab ? body.BulletPrefab->Shape : Projectile) {
        case Projectile:
        case Rocket:
        case Spark:
        case Mine:
            if (nesting > 0) return std::max(body.Range, body.Size);
            return ammunition.ImpactType != BulletImpactType::HitFirstTarget ? body.Size : 0;
        case LaserBeam:
        case LightningBolt:
        case EnergyBeam: return nesting > 0 ? body.Range : 0;
        case Wave:
        case BlackHole:
        case CircularSaw: return body.Size;
        default: return 0;
        }
    }

    std::map<std::tuple<const Ammunition*, float, float, int>, DamageInfo> _damage;
    std::map<std::pair<const Ammunition*, int>, float> _areas;
};

// A weapon that gives energy back gives more when its shots cost more.
DamageInfo Boost(const DamageInfo& info, const WeaponStatModifier& modifier) {
    auto boosted = info * modifier.DamageMultiplier.Value();
    boosted.EnergyDrain = info.EnergyDrain * (info.EnergyDrain < 0 ? modifier.EnergyCostMultiplier.Value() : 1);
    return boosted;
}

} // namespace

DamageInfo DamageInfo::Add(float damage, DamageType type) const {
    auto sum = *this;
    switch (type) {
    case DamageType::Impact: sum.Kinetic += damage; break;
    case DamageType::Energy: sum.Energy += damage; break;
    case DamageType::Heat: sum.Heat += damage; break;
    case DamageType::Corrosive: sum.Corrosive += damage; break;
    }
    return sum;
}

DamageInfo DamageInfo::operator+(const DamageInfo& other) const {
    auto sum = *this;
    for (const auto amount : DamageKinds) sum.*amount += other.*amount;
    sum.Effects = Effects | other.Effects;
    return sum;
}

DamageInfo DamageInfo::operator*(float factor) const {
    auto product = *this;
    for (const auto amount : DamageKinds) product.*amount *= factor;
    return product;
}

bool DamageInfo::Any() const {
    return Kinetic > 0 || Heat > 0 || Energy > 0 || Corrosive > 0 || Shield > 0 || Repair > 0;
}

float DamageInfo::Total() const {
    return Kinetic + Heat + Energy + Corrosive + Repair + std::abs(Shield);
}

WeaponInfo CalculateWeaponDamage(const GameDatabase::Component& component) {
    if (component.Weapon && component.Ammunition)
        return CalculateWeaponDamage(component.Weapon->Stats, *component.Ammunition, {});
    if (component.Weapon && component.AmmunitionObsolete)
        return CalculateWeaponDamage(component.Weapon->Stats, component.AmmunitionObsolete->Stats);
    throw std::invalid_argument("CalculateWeaponDamage: component is not weapon");
}

WeaponInfo CalculateWeaponDamage(const WeaponStats& weapon, const AmmunitionObsoleteStats& ammunition) {
    const auto place = [&](float damage) { return DamageInfo().Add(damage, ammunition.DamageType); };
    const bool isContinuous = weapon.WeaponClass == GameDatabase::WeaponClass::Continuous;
    return {.Damage = isContinuous ? DamageInfo() : place(GetDamage(ammunition)),
            .Dps = place(isContinuous ? GetContinuousDps(ammunition) : GetDps(ammunition, weapon.FireRate)),
            .Magazine = weapon.Magazine,
            .Continuous = isContinuous,
            .EnergyCost = ammunition.EnergyCost,
            .FireRate = weapon.FireRate,
            .Range = ammunition.Range > 0 ? ammunition.Range : ammunition.LifeTime * ammunition.Velocity,
            .BulletVelocity = ammunition.Velocity,
            .Impulse = ammunition.Impulse,
            .AreaOfEffect = ammunition.AreaOfEffect};
}

bool IsDotWeapon(const WeaponStats& weapon, const Ammunition& ammunition) {
    return ammunition.ImpactType == BulletImpactType::DamageOverTime &&
           (weapon.WeaponClass != GameDatabase::WeaponClass::Common || ammunition.Body.Lifetime >= 1 / weapon.FireRate);
}

WeaponInfo CalculateWeaponDamage(const WeaponStats& weapon, const Ammunition& ammunition,
                                 const WeaponStatModifier& modifier) {
    BulletTree tree;
    const auto& body = ammunition.Body;
    const float fireRate = weapon.FireRate * modifier.FireRateMultiplier.Value();
    const bool isDot = IsDotWeapon(weapon, ammunition);
    const auto damage = isDot ? DamageInfo() : tree.GetDps(ammunition, 1, 1, 0);
    const auto dps = isDot ? tree.GetContinuousDps(ammunition) : tree.GetDps(ammunition, fireRate, 1, 0);
    return {.Damage = Boost(damage, modifier),
            .Dps = Boost(dps, modifier),
            .Magazine = weapon.Magazine,
            .Continuous = weapon.WeaponClass == GameDatabase::WeaponClass::Continuous,
            .EnergyCost = body.EnergyCost * modifier.EnergyCostMultiplier.Value(),
            .FireRate = fireRate,
            .Range = body.Range * modifier.RangeMultiplier.Value(),
            .BulletVelocity = body.Velocity * modifier.VelocityMultiplier.Value(),
            .Impulse = body.Weight * modifier.WeightMultiplier.Value(),
            .AreaOfEffect = tree.GetAoe(ammunition, 0) * modifier.AoeRadiusMultiplier.Value()};
}

} // namespace Constructor
