#pragma once

#include "combat/Forward.h"

#include <optional>

namespace Combat {
class ShipControls;
}

// How a behaviour tree points its weapons and pulls their triggers.
namespace Combat::BehaviorTree {

class ShipWeaponList;
class WeaponWrapper;

// The firing solution of one weapon.
struct AimingData {
    bool InRange = false;
    bool ReadyToFire = false;
    float Distance = 0;         // that the shot travels
    std::optional<float> Angle; // the ship's course that points the weapon best
    Vector2 Position;           // the aim point
};

enum class AttackState { Failed, Aiming, Attacking };

// It is empty for a weapon that is not ready, or not meant for this enemy.
AimingData AimAndAttack(const Ship& ship, const Ship& enemy, const WeaponWrapper& weapon);

// Each fires what bears on the enemy, which may be null. The second also turns the ship, for the weapon that needs the
// least turn.
AttackState AttackWhileStandingStill(const Ship& ship, const Ship* enemy, const ShipWeaponList& weapons,
                                     ShipControls& controls);
AttackState AttackWithAllWeapons(const Ship& ship, const Ship* enemy, const ShipWeaponList& weapons,
                                 ShipControls& controls);

// Each turret fires at a target of its own choice. It answers whether one did.
bool AttackTurretTargets(const Ship& ship, const ShipWeaponList& weapons, ShipControls& controls);

} // namespace Combat::BehaviorTree
