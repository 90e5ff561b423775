#pragma once

#include "constructor/stats/WeaponStatModifier.h"
#include "database/records/Ammunition.h"
#include "database/records/Components.h"
#include "database/records/Equipment.h"

namespace Constructor {

enum class WeaponSpecialEffect {
    None = 0,
    ShieldPierce = 1,
    ProgressiveDamage = 2,
    TeleportTarget = 4,
    DisruptDrones = 8,
    SlowTarget = 16
};

constexpr WeaponSpecialEffect operator|(WeaponSpecialEffect first, WeaponSpecialEffect second) {
    return WeaponSpecialEffect{static_cast<int>(first) | static_cast<int>(second)};
}
constexpr bool Contains(WeaponSpecialEffect effects, WeaponSpecialEffect value) {
    return (effects | value) == effects;
}

// What a weapon does to its target. Below zero, shield and energy are given instead of taken.
struct DamageInfo {
    float Kinetic = 0;
    float Heat = 0;
    float Energy = 0;
    float Corrosive = 0;
    float Repair = 0;
    float Shield = 0;
    float EnergyDrain = 0;
    WeaponSpecialEffect Effects = WeaponSpecialEffect::None;

    DamageInfo Add(float damage, GameDatabase::DamageType type) const;
    DamageInfo operator+(const DamageInfo& other) const;
    DamageInfo operator*(float factor) const;

    bool Any() const;
    float Total() const;
    bool operator==(const DamageInfo&) const = default;
};

// An estimate of a weapon's worth, for descriptions.
struct WeaponInfo {
    DamageInfo Damage; // of one shot
    DamageInfo Dps;    // of a second
    int Magazine = 0;
    bool Continuous = false;
    float EnergyCost = 0;
    float FireRate = 0;
    float Range = 0;
    float BulletVelocity = 0;
    float Impulse = 0;
    float AreaOfEffect = 0;

    float TotalDamage() const { return Damage.Total() > 0 ? Damage.Total() : Dps.Total(); }
    WeaponSpecialEffect Effects() const { return Damage.Effects | Dps.Effects; }
};

// Fails for a component that is no weapon.
WeaponInfo CalculateWeaponDamage(const GameDatabase::Component& component);
WeaponInfo CalculateWeaponDamage(const GameDatabase::WeaponStats& weapon,
                                 const GameDatabase::AmmunitionObsoleteStats& ammunition);
WeaponInfo CalculateWeaponDamage(const GameDatabase::WeaponStats& weapon, const GameDatabase::Ammunition& ammunition,
                                 const WeaponStatModifier& modifier);

// Does the bullet's damage go on for as long as the weapon fires?
bool IsDotWeapon(const GameDatabase::WeaponStats& weapon, const GameDatabase::Ammunition& ammunition);

} // namespace Constructor
