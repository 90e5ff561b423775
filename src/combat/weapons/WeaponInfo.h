#pragma once

#include "combat/weapons/ShotStats.h"

namespace Combat {

// How a weapon wants its key to be used.
enum class WeaponType { Common, Manageable, Continuous, RequiredCharging };

constexpr WeaponType GetWeaponType(GameDatabase::WeaponClass weaponClass) {
    switch (weaponClass) {
    case GameDatabase::WeaponClass::Manageable: return WeaponType::Manageable;
    case GameDatabase::WeaponClass::Continuous: return WeaponType::Continuous;
    case GameDatabase::WeaponClass::RequiredCharging: return WeaponType::RequiredCharging;
    default: return WeaponType::Common;
    }
}

// What a pilot needs in order to choose, aim and fire a weapon.
struct WeaponInfo {
    Combat::WeaponType WeaponType;
    float Spread;   // in degrees
    float Firerate; // shots a second
    float Recoil;   // the speed that one shot gives the ship
    const ShotStats& Stats;

    GameDatabase::AiBulletBehavior BulletType() const { return Stats.BehaviorType; }
    WeaponCapability Capability() const { return Stats.Capability; }
    Combat::BulletEffectType BulletEffectType() const { return Stats.EffectType; }
    float Range() const { return Stats.BulletHitRange(); } // That of a charged weapon follows its latest charge.
    float RelativeVelocityEffect() const { return Stats.RelativeVelocityEffect; }
    float BulletSpeed() const { return Stats.BulletSpeed; }
    float EnergyCost() const { return Stats.EnergyCost; }
    bool RequiresAiming() const { return BulletType() != GameDatabase::AiBulletBehavior::AreaOfEffect; }
};

} // namespace Combat
