/*
 * Turns an ammunition record of the older form into the fields that weapons and pilots read
 * through ShotStats. The constructor derives behaviour, effect and capability from the ammunition
 * class alone and copies the other values once. Sizes, damage and times are instead computed from
 * the record at each call, so they follow the current PowerLevel.
 */
#include "combat/weapons/BulletStatsObsolete.h"

#include "database/AmmunitionClasses.h"

#include <utility>

using GameDatabase::AiBulletBehavior;
namespace Classes = GameDatabase::AmmunitionClasses;

namespace Combat {
namespace {

// The order of the tests matters: a beam that is also bound to the cannon counts as a Beam, and a
// homing carrier falls through to Projectile.
AiBulletBehavior GetBehaviorType(Classes::Class type) {
    if (Classes::IsBeam(type)) return AiBulletBehavior::Beam;
    if (Classes::IsBoundToCannon(type)) return AiBulletBehavior::AreaOfEffect;
    if (Classes::IsHoming(type) && !Classes::IsCarrier(type)) return AiBulletBehavior::Homing;
    return AiBulletBehavior::Projectile;
}

std::pair<BulletEffectType, WeaponCapability> GetPurpose(Classes::Class type) {
    using enum WeaponCapability;
    switch (type) {
    case Classes::DroneControl: return {BulletEffectType::ForDronesOnly, CaptureDrone};
    case Classes::EnergySiphon:
    case Classes::TractorBeam: return {BulletEffectType::Special, None};
    case Classes::RepairRay: return {BulletEffectType::Repair, DamageEnemy | RepairAlly};
    default: return {BulletEffectType::Common, DamageEnemy};
    }
}

} // namespace

BulletStatsObsolete::BulletStatsObsolete(GameDatabase::AmmunitionObsoleteStats record) : Record(std::move(record)) {
    const auto type = Record.AmmunitionClass;
    const auto [effectType, capability] = GetPurpose(type);
    BehaviorType = GetBehaviorType(type);
    EffectType = effectType;
    Capability = capability;
    Color = Record.Color;
    EnergyCost = Record.EnergyCost;
    // A beam's EnergyCost is a price per second, so its activation pays for one whole lifetime: 10
    // a second for 0.5 seconds makes 5.
    ActivationCost = Classes::IsBeam(type) ? EnergyCost * Record.LifeTime : EnergyCost;
    BulletSpeed = Record.Velocity;
    RelativeVelocityEffect = Record.IgnoresShipVelocity ? 0 : 1;
    IsBoundToCannon = Classes::IsBoundToCannon(type);
}

// A beam's flash lasts as long as the beam: a LifeTime of 2 at half charge gives 1.5. Other shots
// get the shortest flash.
float BulletStatsObsolete::FlashTime() const {
    return std::max(Classes::IsBeam(Record.AmmunitionClass) ? Lifetime() : 0, ShortestFlash);
}

} // namespace Combat
