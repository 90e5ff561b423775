/*
 * Builds the reactions of units that aren't shots, each as a lambda that runs for one reported
 * contact. A behaviour reads the two units and the contact data, then writes damage, pushes or
 * effects into the impact of either side, which is carried out elsewhere. The docking station is
 * the exception, since it also brakes the ship directly. The lambdas keep no state between
 * contacts, so `IsNew` is what separates a first touch from one that goes on.
 */
#include "combat/collision/CollisionBehaviours.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

namespace Combat {

CollisionBehaviour DefaultCollisionBehaviour(float rammingDamageMultiplier) {
    return {[=](Collision& collision) {
        const auto& self = collision.Self;
        const auto& target = collision.Target;
        if (!collision.Data.IsNew || IsAlly(self, target)) return;
        // With weights 4 and 100, a speed of 30 and a multiplier of 1, the damage is 4 * 3 * 1 =
        // 12.
        const float weight = std::min(self.Body().Weight(), target.Body().Weight());
        const float damage = weight * (collision.Data.RelativeVelocity.Length() * 0.1f) * rammingDamageMultiplier;
        // The threshold drops light bumps, and it also keeps a negative result from `AddDamage`,
        // which would throw.
        if (damage > 1) collision.TargetImpact.AddDamage(GameDatabase::DamageType::Impact, damage);
    }};
}

CollisionBehaviour DockingStationCollisionBehaviour() {
    return {[](Collision& collision) {
        auto& target = collision.Target;
        // Touching the shield counts as touching the ship behind it.
        auto* ship = target.Class() == UnitClass::Shield ? target.GetOwnerShip() : target.AsShip();
        if (!ship || ship->Side() != UnitSide::Player || ship->Class() != UnitClass::Ship || ship->Owner()) return;
        collision.SelfImpact.Effects |= CollisionEffect::Activate;
        // This runs in every reported step and takes off a share of the speed: 6% for an interval
        // of 0.02 s.
        if (ship->Engine().Throttle() < 0.1f)
            ship->Body().ApplyAcceleration(-3 * ship->Body().Velocity() * collision.Data.TimeInterval);
    }};
}

CollisionBehaviour GravityBombCollisionBehaviour(float power) {
    constexpr float RandomShift = 0.25f; // of the target's size: a push off its centre makes it spin
    return {[=](Collision& collision) {
        if (!collision.Data.IsNew) return;
        const auto& target = collision.Target;
        if (target.Is(UnitClass::Missile, UnitClass::EnergyBolt, UnitClass::AreaOfEffect))
            collision.TargetImpact.Effects |= CollisionEffect::Destroy;

        const auto& body = target.Body();
        const auto away = Normalized(body.WorldPosition() - collision.Self.Body().WorldPosition());
        const auto shift = InsideUnitCircle(target.Scene().Random()) * body.Scale() * RandomShift;
        // The root makes the impulse grow more slowly than the weight: a weight of 4 gets 2 *
        // power and a weight of 100 gets 10 * power, so the heavy one still gains less speed.
        collision.TargetImpact.AddImpulse(body.WorldPosition() + shift, away * (power * std::sqrt(body.Weight())));
    }};
}

CollisionBehaviour LootCollisionBehaviour() {
    return {[](Collision& collision) {
        const auto& target = collision.Target;
        const bool collects =
            target.Side() == UnitSide::Player && target.Is(UnitClass::Ship, UnitClass::Shield, UnitClass::Limb);
        if (collision.Data.IsNew && collects) collision.SelfImpact.Effects |= CollisionEffect::Activate;
    }};
}

} // namespace Combat
