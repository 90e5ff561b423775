/*
 * Sorts ammunition classes by how they behave, so that code can choose what to do from the class
 * alone. The beam questions nest: what siphons hit points also sticks to its target, and what
 * sticks is a beam. Projectiles are whatever is neither beam nor area, and the detonation
 * questions help decide whether a hit does direct damage.
 */
#pragma once

#include "database/Enums.h"

// Ammunition of the older form has no triggers and no controller: all that it does follows from its class.
namespace GameDatabase::AmmunitionClasses {

using Class = AmmunitionClassObsolete;
using enum AmmunitionClassObsolete;

template <class... Classes> constexpr bool IsAnyOf(Class type, Classes... classes) {
    return ((type == classes) || ...);
}

// A class added here also counts as sticking, as a beam, as dot and as bound to the cannon,
// because those questions build on this one.
constexpr bool CanSiphonHitpoint(Class type) {
    return IsAnyOf(type, VampiricRay, SmallVampiricRay);
}
constexpr bool StickToTarget(Class type) {
    return CanSiphonHitpoint(type) || IsAnyOf(type, EnergyBeam, EnergySiphon);
}
constexpr bool IsBeam(Class type) {
    return StickToTarget(type) || IsAnyOf(type, LaserBeam, TractorBeam, RepairRay);
}
constexpr bool IsAoe(Class type) {
    return IsAnyOf(type, Acid, Aura, DamageOverTime, Explosion);
}
// A remainder, not a list: a new enumerator counts as a projectile until IsBeam or IsAoe names it.
constexpr bool IsProjectile(Class type) {
    return !IsBeam(type) && !IsAoe(type);
}
// BlackHole is dot and yet a projectile, as IsAoe does not name it.
constexpr bool IsDot(Class type) {
    return IsBeam(type) || IsAnyOf(type, Acid, Aura, DamageOverTime, BlackHole);
}
constexpr bool IsBoundToCannon(Class type) {
    return IsBeam(type) || IsAnyOf(type, Aura, Explosion);
}
constexpr bool IsRepair(Class type) {
    return type == RepairRay;
}
constexpr bool CanHitAllies(Class type) {
    return IsRepair(type);
}
constexpr bool CanBeDisarmed(Class type) {
    return IsProjectile(type) && !IsAnyOf(type, IonBeam, BlackHole);
}

constexpr bool IsHoming(Class type) {
    return IsAnyOf(type, EmpMissile, HomingImmobilizer, HomingTorpedo, Rocket, AcidRocket, ClusterMissile,
                   HomingCarrier);
}
constexpr bool HasEngine(Class type) {
    return IsHoming(type) || type == UnguidedRocket;
}
constexpr bool IsCarrier(Class type) {
    return IsAnyOf(type, Carrier, HomingCarrier);
}
constexpr bool IsClusterBomb(Class type) {
    return IsAnyOf(type, FragBomb, ClusterMissile);
}

// An IonBeam with an area of 2 explodes and so has no direct damage; with an area of 0 it does not
// explode and HasDirectDamage holds.
constexpr bool ExplodeIfDetonated(Class type, float areaOfEffect) {
    return IsAnyOf(type, Bomb, Rocket, UnguidedRocket) || (type == IonBeam && areaOfEffect > 0);
}
constexpr bool AoeIfDetonated(Class type) {
    return type == AcidRocket;
}
constexpr bool EmpIfDetonated(Class type) {
    return IsAnyOf(type, Emp, EmpMissile);
}
constexpr bool WebIfDetonated(Class type) {
    return type == PlasmaWeb;
}
constexpr bool DetonateIfExpired(Class type) {
    return IsClusterBomb(type) || EmpIfDetonated(type) ||
           IsAnyOf(type, Carrier, Bomb, Fireworks, Rocket, PlasmaWeb, UnguidedRocket, AcidRocket);
}

constexpr bool HasDirectImpulse(Class type) {
    return IsAnyOf(type, Class::Common, EmpMissile, Fragment, Singularity, AcidRocket);
}
// The others do their damage by what they leave behind.
constexpr bool HasDirectDamage(Class type, float areaOfEffect) {
    return !ExplodeIfDetonated(type, areaOfEffect) && !EmpIfDetonated(type) && !IsCarrier(type) &&
           !IsClusterBomb(type) && !IsAnyOf(type, Acid, AcidRocket, Fireworks, BlackHole);
}

} // namespace GameDatabase::AmmunitionClasses
