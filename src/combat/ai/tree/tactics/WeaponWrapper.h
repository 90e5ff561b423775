#pragma once

#include "combat/Forward.h"
#include "combat/weapons/Weapon.h"
#include "database/Enums.h"

namespace Combat {
class ShipControls;
}

namespace Combat::BehaviorTree {

// A weapon as a pilot sees it: how it is aimed, when it is fired, and for how long its trigger is held.
class WeaponWrapper {
public:
    enum class AimingStrategy { NoAiming, AimDirectly, AimWithPrediction };
    enum class ActivationStrategy { Always, WhenInRange, WhenAimedRoughly, WhenAimedPrecisely };
    enum class ControllingStrategy { Never, Always, WhenHitTarget, WhenCloseToTarget, WhenTargetApproaching };

    WeaponWrapper(int systemId, Combat::Weapon& weapon, GameDatabase::AiDifficultyLevel aiLevel);

    Combat::Weapon& Weapon() const { return *_weapon; }
    const WeaponInfo& Info() const { return _weapon->Info(); }
    WeaponPlatform& Platform() const { return _weapon->Platform(); }
    int SystemId() const { return _systemId; }

    AimingStrategy Aiming() const { return _aiming; }
    ActivationStrategy Activation() const { return _activation; }
    ControllingStrategy Controlling() const { return _controlling; }

    bool Has(WeaponCapability capability) const { return Contains(Info().Capability(), capability); }
    bool Has(WeaponType type) const { return Info().WeaponType == type; }
    bool Has(GameDatabase::AiBulletBehavior behavior) const { return Info().BulletType() == behavior; }
    bool HasAutoTargeting() const;
    bool HasHighRecoil() const;

    bool IsReadyToFire() const;
    bool IsValidTarget(const Ship& target) const; // What captures drones isn't wasted on ships.
    void Activate(ShipControls& controls) const;  // A charging weapon fires by being let go.

private:
    AimingStrategy ChooseAiming(GameDatabase::AiDifficultyLevel aiLevel) const;
    ActivationStrategy ChooseActivation() const;
    ControllingStrategy ChooseControlling() const;

    int _systemId;
    Combat::Weapon* _weapon;
    AimingStrategy _aiming;
    ActivationStrategy _activation;
    ControllingStrategy _controlling;
};

} // namespace Combat::BehaviorTree
