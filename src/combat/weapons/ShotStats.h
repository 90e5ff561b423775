#pragma once

#include "combat/Flags.h"
#include "common/math/Color.h"
#include "database/Enums.h"

namespace Common {
class Random;
}

namespace Combat {

// What a weapon is good for.
enum class WeaponCapability : unsigned {
    None = 0,
    DamageEnemy = 1,
    RepairAlly = 2,
    CaptureDrone = 4,
    RechargeAlly = 8
};
template <> inline constexpr bool IsFlagSet<WeaponCapability> = true;

constexpr bool HasCapability(WeaponCapability capabilities, WeaponCapability flag) {
    return Contains(capabilities, flag);
}

enum class BulletEffectType { Common, DamageOverTime, Repair, Special, ForDronesOnly };

// What a weapon and its pilot know of the shots, whichever form their ammunition has.
class ShotStats {
public:
    virtual ~ShotStats() = default;

    GameDatabase::AiBulletBehavior BehaviorType{};
    BulletEffectType EffectType{};
    WeaponCapability Capability{};
    Common::Color Color;  // of the bullets and of the muzzle flash
    float EnergyCost = 0; // of one bullet, or of one second of a beam
    float ActivationCost = 0;
    float BulletSpeed = 0;
    float RelativeVelocityEffect = 1; // the share of the ship's own velocity that a bullet keeps
    bool IsBoundToCannon = false;

    // The weapon writes these, and they hold for the next bullet.
    float PowerLevel = 1;   // the charge, from 0 to 1
    float RandomFactor = 0; // With 0.2, speed and lifetime vary by a tenth to either side.
    float HitPointsMultiplier = 1;

    virtual float FlashSize() const = 0;
    virtual float FlashTime() const = 0;
    virtual float BulletHitRange() const = 0;
    virtual float Recoil() const = 0;

protected:
    static constexpr float ShortestFlash = 0.2f;

    float SizeMultiplier() const { return 0.5f * PowerLevel + 0.5f; }
    float ChargedRange() const { return PowerLevel > 0.1f ? PowerLevel : 0; } // A barely charged shot goes nowhere.
    float Vary(float value, Common::Random& random) const;
};

} // namespace Combat
