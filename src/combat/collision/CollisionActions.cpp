/*
 * Builds the actions that make up a unit's collision behaviour. Each factory returns a closure
 * that gets one contact and writes damage, impulses or effects into its impacts, which are
 * delivered after the last action has run. Some actions change the target's motion or owner
 * directly, so later actions already see the result. Where the impact type matters, a Gate inside
 * the closure decides whether and how much a report counts. Such state lives in the action itself,
 * so an action remembers its earlier contacts.
 */
#include "combat/collision/CollisionActions.h"

#include "combat/bullets/Lifetime.h"
#include "combat/ships/Ship.h"
#include "constructor/stats/ShipSpecification.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace Combat {
namespace {

// Decides by the impact type whether a report counts, and with how much.
class Gate {
public:
    Gate(float amount, BulletImpactType type) : _amount(amount), _type(type) {}

    // Damage over time counts in each report, new or not: 30 per second makes 0.6 in a step of
    // 0.02. The other types count new contacts only, and unless the type is HitAllTargets, the
    // first one closes the gate for good.
    std::optional<float> Pass(const CollisionData& data) {
        if (_type == BulletImpactType::DamageOverTime) return _amount * data.TimeInterval;
        if (!data.IsNew || !_isAlive) return std::nullopt;
        _isAlive = _type == BulletImpactType::HitAllTargets;
        return _amount;
    }

private:
    float _amount;
    BulletImpactType _type;
    bool _isAlive = true;
};

template <class Act> CollisionAction Gated(float amount, BulletImpactType type, Act act) {
    // The closure is mutable because the gate changes, and a copy of the action carries a gate of
    // its own. The gate is passed before `act` looks at the target, so a target that `act` then
    // ignores still uses up a single hit.
    return [gate = Gate(amount, type), act](Collision& collision) mutable {
        if (const auto passed = gate.Pass(collision.Data)) act(collision, *passed);
    };
}

// A multiplier of zero or less counts as not set, so it doesn't wipe out the amount.
float OrOne(float multiplier) {
    return multiplier > 0 ? multiplier : 1;
}

// The amount for an enemy, or its negative for an ally.
float Harm(const Collision& collision, float amount, float multiplier, UnitSide side) {
    // Allies are helped by a negative loss, and the multiplier is for enemies alone: 20 with a
    // multiplier of 1.5 gives -20 for an ally and 30 for an enemy.
    return IsAlly(side, collision.Target.Side()) ? -amount : amount * OrOne(multiplier);
}

// A weightless target would otherwise be thrown infinitely hard.
float Inertia(const Body& body) {
    constexpr float LeastWeight = 1e-4f;
    // The root softens the effect of weight: four times the weight resists only twice as much.
    return std::sqrt(std::max(body.Weight(), LeastWeight));
}

bool IsAsteroid(const Unit& unit) {
    return unit.Class() == UnitClass::SpaceObject;
}

bool IsLarge(const Unit& unit) {
    return unit.Is(UnitClass::Ship, UnitClass::Shield, UnitClass::Limb);
}

bool IsStarbase(Unit& unit) {
    const auto* ship = unit.Class() == UnitClass::Ship ? unit.AsShip() : nullptr;
    return ship && ship->Specification().Stats.ShipModel().SizeClass == GameDatabase::SizeClass::Starbase;
}

// Satellites and repair bots count as drones too, but they are parts of their ship.
bool CanBeTakenOver(Unit& unit) {
    if (unit.Class() != UnitClass::Drone) return unit.Class() == UnitClass::Missile;
    return unit.AsShip() && !unit.AsShip()->Features().ImmuneToEffects();
}

} // namespace

CollisionAction DealDamageAction(DamageType type, float damage, BulletImpactType impactType, bool ignoreDefenseBonus) {
    if (ignoreDefenseBonus) {
        return Gated(damage, impactType, [type](Collision& collision, float amount) {
            // The bonus is offset rather than switched off: the damage is scaled in advance by the
            // target's own multiplier.
            collision.TargetImpact.AddDamage(type, amount * collision.Target.DefenseMultiplier());
        });
    }
    return Gated(damage, impactType,
                 [type](Collision& collision, float amount) { collision.TargetImpact.AddDamage(type, amount); });
}

CollisionAction DealFadingDamageAction(const Lifetime& lifetime, DamageType type, float damagePerSecond) {
    // The lifetime is held by reference, so it must outlive the action.
    return [&lifetime, type, damagePerSecond](Collision& collision) {
        const float time = collision.Data.TimeInterval;
        // With half the life left, 100 per second and a step of 0.02, this is 0.02 * 100 * 0.51 =
        // 1.02. The cap keeps the half step from raising a full life above the full rate.
        collision.TargetImpact.AddDamage(type, time * damagePerSecond * std::min(1.0f, lifetime.Value() + 0.5f * time));
    };
}

CollisionAction ApplyExplosionDamageAction(DamageType type, float damage, float radius, float impulse) {
    return [=](Collision& collision) {
        if (!collision.Data.IsNew) return;
        const auto& target = collision.Target.Body();
        const auto away = target.WorldPosition() - collision.Data.Position;
        // The target's scale extends the reach: with radius 10, scale 2 and distance 7, the share
        // is 5 / 10 = 0.5. Up to a distance equal to the scale, it is the full 1.
        const float share = std::min((radius + target.WorldScale() - away.Length()) / radius, 1.0f);
        // Written as a negation so that NaN, which a radius of zero can produce, ends here as
        // well.
        if (!(share > 0)) return;
        collision.TargetImpact.AddDamage(type, share * damage);
        collision.TargetImpact.AddImpulse(target.WorldPosition(), Normalized(away) * share * impulse);
    };
}

CollisionAction StrikeAction(float damageMultiplier, bool multipleTargets) {
    // Only these two types are possible, so the multiplier that goes through the gate is never
    // scaled by time.
    const auto impactType = multipleTargets ? BulletImpactType::HitAllTargets : BulletImpactType::HitFirstTarget;
    return Gated(damageMultiplier, impactType, [](Collision& collision, float multiplier) {
        // Weight 2 at speed 10 gives a momentum of 20, which is the impulse. With a multiplier of
        // 0.5 the damage is 10.
        const auto momentum = collision.Self.Body().Velocity() * collision.Self.Body().Weight();
        collision.TargetImpact.AddImpulse(collision.Data.Position, momentum);
        collision.TargetImpact.AddDamage(DamageType::Impact, momentum.Length() * multiplier);
    });
}

CollisionAction SiphonHitPointsAction(DamageType type, float damage, float conversionFactor,
                                      BulletImpactType impactType) {
    return Gated(damage, impactType, [=](Collision& collision, float amount) {
        collision.TargetImpact.AddDamage(type, amount);
        const auto* ship = collision.Target.AsShip();
        // The gain counts what the target's resistance lets through, while the impact carries the
        // full amount. If 15 of 20 get through and the factor is 0.5, the repair is 7.5. Hits on
        // other classes, such as shields, repair nothing.
        if (ship && ship->Is(UnitClass::Ship, UnitClass::Drone))
            collision.SelfImpact.Repair += ship->Stats().Resistance().ModifyDamage(type, amount) * conversionFactor;
    });
}

CollisionAction DamageShieldAction(float damage, BulletImpactType impactType) {
    return Gated(damage, impactType,
                 [](Collision& collision, float amount) { collision.TargetImpact.ShieldDamage += amount; });
}

CollisionAction DrainEnergyAction(float energy, BulletImpactType impactType) {
    return Gated(energy, impactType,
                 [](Collision& collision, float amount) { collision.TargetImpact.EnergyDrain += amount; });
}

CollisionAction IgnoreShieldAction() {
    // No gate here: the impact starts afresh with each report, so the flag has to be set each
    // time.
    return [](Collision& collision) { collision.TargetImpact.IgnoresShield = true; };
}

CollisionAction RepairAction(float power, BulletImpactType impactType, DamageType type, float damageMultiplier,
                             UnitSide side) {
    return Gated(power, impactType, [=](Collision& collision, float amount) {
        if (IsAlly(side, collision.Target.Side()))
            collision.TargetImpact.Repair += amount;
        else
            collision.TargetImpact.AddDamage(type, amount * OrOne(damageMultiplier));
    });
}

CollisionAction RechargeShieldAction(float power, BulletImpactType impactType, float damageMultiplier, UnitSide side) {
    return Gated(power, impactType, [=](Collision& collision, float amount) {
        collision.TargetImpact.ShieldDamage += Harm(collision, amount, damageMultiplier, side);
    });
}

CollisionAction RechargeEnergyAction(float power, BulletImpactType impactType, float drainMultiplier, UnitSide side) {
    return Gated(power, impactType, [=](Collision& collision, float amount) {
        collision.TargetImpact.EnergyDrain += Harm(collision, amount, drainMultiplier, side);
    });
}

CollisionAction PushAction(float impulse, BulletImpactType impactType) {
    return Gated(impulse, impactType, [](Collision& collision, float amount) {
        // The push follows the bullet's flight and grows with its speed, so a resting bullet
        // doesn't push at all.
        collision.TargetImpact.AddImpulse(collision.Target.Body().WorldPosition(),
                                          collision.Self.Body().Velocity() * amount);
    });
}

CollisionAction RadialPushAction(float impulse, BulletImpactType impactType) {
    return Gated(impulse, impactType, [](Collision& collision, float amount) {
        const auto center = collision.Self.Body().WorldPosition();
        const auto away = Normalized(collision.Target.Body().WorldPosition() - center);
        // Only the direction comes from the two positions, so the distance doesn't weaken the
        // push.
        collision.TargetImpact.AddImpulse(center, away * amount);
    });
}

CollisionAction SlowDownAction(float power, BulletImpactType impactType) {
    return Gated(power, impactType, [](Collision& collision, float amount) {
        if (!collision.Target.AsShip()) return;
        auto& body = collision.Target.Body();
        // Amount 1 against weight 4 takes away half of the velocity and spin. The limit of 1 stops
        // the target at most and never reverses it.
        const float share = std::clamp(amount / Inertia(body), 0.0f, 1.0f);
        body.ApplyAcceleration(-body.Velocity() * share);
        body.ApplyAngularAcceleration(-body.AngularVelocity() * share);
    });
}

CollisionAction RollAction(float power) {
    return [=](Collision& collision) {
        if (!collision.Data.IsNew) return;
        auto& body = collision.Target.Body();
        // Power 1 against weight 4 adds 90.
        const float spin = power / Inertia(body) * 180;
        // This speeds up the spin that the target already has. One at rest gets a positive spin.
        body.ApplyAngularAcceleration(body.AngularVelocity() >= 0 ? spin : -spin);
    };
}

CollisionAction AffectDroneAction(DroneEffect effect, BulletImpactType impactType) {
    return [=, isAlive = true](Collision& collision) mutable {
        if (!collision.Data.IsNew || !isAlive || !CanBeTakenOver(collision.Target)) return;
        // Any effect but Capture leaves the target without an owner.
        collision.Target.SetOwner(effect == DroneEffect::Capture ? collision.Self.Owner() : nullptr);
        // Reached only after a takeover, so unlike with a Gate, other targets don't use up the
        // single hit.
        isAlive = impactType != BulletImpactType::HitFirstTarget;
    };
}

CollisionAction BlackHoleAction() {
    return [](Collision& collision) {
        auto& target = collision.Target;
        if (target.Class() == UnitClass::Loot) return;
        // Asteroids and large targets put an end to the black hole itself, while anything else is
        // destroyed by it.
        auto& loser = IsAsteroid(target) || IsLarge(target) ? collision.SelfImpact : collision.TargetImpact;
        loser.Effects |= CollisionEffect::Destroy;
        // A large target survives this action but loses its velocity at once.
        if (IsLarge(target)) target.Body().ApplyAcceleration(-target.Body().Velocity());
    };
}

CollisionAction DevourAction(DamageType type, float damage, BulletImpactType impactType) {
    // The gate is asked only for large targets other than starbases, so swallowing small ones
    // doesn't use it up.
    return [type, gate = Gate(damage, impactType)](Collision& collision) mutable {
        if (!IsLarge(collision.Target))
            collision.TargetImpact.Effects |= CollisionEffect::Destroy;
        else if (IsStarbase(collision.Target))
            collision.SelfImpact.Effects |= CollisionEffect::Destroy;
        else if (const auto amount = gate.Pass(collision.Data))
            collision.TargetImpact.AddDamage(type, *amount);
    };
}

CollisionAction RestoreLifeAction(Lifetime& lifetime, float seconds, BulletImpactType impactType) {
    // The lifetime is changed through a reference, so it must outlive the action.
    return Gated(seconds, impactType, [&lifetime](Collision& collision, float amount) {
        if (collision.Target.Is(UnitClass::Ship, UnitClass::Drone)) lifetime.Restore(amount);
    });
}

CollisionAction DetonateAtTargetAction() {
    return [](Collision& collision) {
        using enum UnitClass;
        // Contact with one of these classes doesn't set the bullet off.
        if (collision.Data.IsNew && !collision.Target.Is(BackgroundObject, EnergyBolt, AreaOfEffect, Camera, Platform))
            collision.SelfImpact.Effects |= CollisionEffect::Destroy;
    };
}

CollisionAction SelfDestructAction(int hits) {
    return [hits](Collision& collision) mutable {
        // The count goes down only for new contacts, since the decrement comes second. With 3 hits
        // the third contact destroys the unit, and with 1 or less the first does.
        if (collision.Data.IsNew && --hits <= 0) collision.SelfImpact.Effects |= CollisionEffect::Destroy;
    };
}

} // namespace Combat
