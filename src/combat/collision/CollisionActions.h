#pragma once

#include "combat/collision/Collision.h"
#include "combat/units/UnitType.h"

// What shots and areas do to those they touch. Each action keeps its own state, so every unit needs new ones.
//
// The impact type says when an action acts: once in its life, once on each new contact, or in every step of every
// contact, where the amount is a rate per second.
namespace Combat {

class Lifetime;
using GameDatabase::BulletImpactType;
using GameDatabase::DamageType;

// With `ignoreDefenseBonus` the damage grows with the target's armour bonus, so the bonus doesn't help against it.
CollisionAction DealDamageAction(DamageType type, float damage, BulletImpactType impactType,
                                 bool ignoreDefenseBonus = false);
// The lifetime is that of the bullet that has the action.
CollisionAction DealFadingDamageAction(const Lifetime& lifetime, DamageType type, float damagePerSecond);
// Damage and push fall off with the distance from the centre.
CollisionAction ApplyExplosionDamageAction(DamageType type, float damage, float radius, float impulse);
// It damages and pushes by the bullet's own momentum.
CollisionAction StrikeAction(float damageMultiplier, bool multipleTargets);
// A share of the damage that gets through a ship's resistance comes back as repair.
CollisionAction SiphonHitPointsAction(DamageType type, float damage, float conversionFactor,
                                      BulletImpactType impactType);
CollisionAction DamageShieldAction(float damage, BulletImpactType impactType);
CollisionAction DrainEnergyAction(float energy, BulletImpactType impactType);
CollisionAction IgnoreShieldAction();

// These help the allies of a side, and harm all others by the power times the multiplier. A multiplier of 0 counts
// as 1.
CollisionAction RepairAction(float power, BulletImpactType impactType, DamageType type, float damageMultiplier,
                             UnitSide side);
CollisionAction RechargeShieldAction(float power, BulletImpactType impactType, float damageMultiplier, UnitSide side);
CollisionAction RechargeEnergyAction(float power, BulletImpactType impactType, float drainMultiplier, UnitSide side);

// A negative impulse pulls.
CollisionAction PushAction(float impulse, BulletImpactType impactType); // along the bullet's velocity
CollisionAction RadialPushAction(float impulse, BulletImpactType impactType);
CollisionAction SlowDownAction(float power, BulletImpactType impactType);
CollisionAction RollAction(float power); // It sets the target spinning.

// A drone or a missile loses its owner, or goes over to the bullet's.
enum class DroneEffect { DriveCrazy, Capture };
CollisionAction AffectDroneAction(DroneEffect effect, BulletImpactType impactType);

// Both swallow what is small. A black hole collapses on what is large, and a devourer damages it.
CollisionAction BlackHoleAction();
CollisionAction DevourAction(DamageType type, float damage, BulletImpactType impactType);

CollisionAction RestoreLifeAction(Lifetime& lifetime, float seconds, BulletImpactType impactType); // on hitting ships
CollisionAction DetonateAtTargetAction(); // It flies on through bolts and areas.
CollisionAction SelfDestructAction(int hits = 1);

} // namespace Combat
