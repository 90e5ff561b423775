#pragma once

#include "combat/ai/classic/policies/Policy.h"
#include "combat/ai/Helpers.h"

namespace Combat::Classic {

using Helpers::WeaponSlot;

struct AttackOptions {
    bool DirectOnly = false;       // The pilot doesn't lead its target.
    bool SecondaryTargets = false; // It attacks the enemies of the target list, if there is one, and not the main one.
};

// A weapon that repairs or has a special effect doesn't fire with the others.
bool NeedsOwnPolicy(const Weapon& weapon);

// Fires each weapon that is on target, and steers for the one that needs the smallest turn.
Action CommonWeaponsAttackAction(const Ship& ship, AttackOptions options);
Action CommonWeaponsAttackAction(WeaponSlot slot, AttackOptions options);

// These aim and fire one weapon each.
Action DirectAttackAction(WeaponSlot slot);
Action ProjectileAttackAction(WeaponSlot slot);
Action HomingAttackAction(WeaponSlot slot);
Action ExplosionAttackAction(WeaponSlot slot);
Action DroneRepairAction(WeaponSlot slot); // at the mother ship, once that is no longer under fire

// Charges the weapon and holds the charge until an attack releases it.
Action ChargedWeaponAction(WeaponSlot slot);
// Holds a guided bullet for as long as it closes on a target, and then lets it detonate. An attack launches it.
Action ControlledWeaponAction(WeaponSlot slot, bool secondaryTargets);

Action RecoilAction(WeaponSlot slot);                         // dodges by the kick of a shot
Action TrackTargetAction(const Ship& ship, bool trackAlways); // Otherwise only a beam that is on follows the enemy.

} // namespace Combat::Classic
