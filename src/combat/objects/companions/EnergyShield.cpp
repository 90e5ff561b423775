/*
 * Stands between an impact and the owner ship, and buys off damage with the ship's energy. A
 * collision passes its push to the shield's body, has Absorb take out what can be paid for, and
 * hands the same, reduced impact to the owner. When energy runs short the shield switches itself
 * off. The time since the last hit and the fading power only drive the colour.
 */
#include "combat/objects/companions/EnergyShield.h"

#include "combat/ships/Ship.h"
#include "combat/views/View.h"
#include "constructor/stats/ShipSpecification.h"

#include <algorithm>

namespace Combat {

namespace {

constexpr float FadeSpeed = 4;
constexpr float DrainThatPasses = 0.25f;

// Shield damage goes first, then corrosion, then the other three in proportion.
void TakeOut(Impact& impact, float amount, float corrosiveResistance) {
    // Take 10 shield damage, 20 corrosive at a resistance of 0.5, and 40 of the others. An amount
    // of 15 leaves 5 after the shield damage and halves the corrosive to 10. An amount of 30
    // clears both and takes 10 of the 40, so each of the others keeps three quarters.
    if (amount <= impact.ShieldDamage) {
        impact.ShieldDamage -= amount;
        return;
    }

    const float rest = amount - impact.ShieldDamage;
    impact.ShieldDamage = 0;
    const float corrosive = impact.CorrosiveDamage * (impact.CorrosiveDamage > 0 ? 1 - corrosiveResistance : 1);
    // The rest is above 0 here, so a corrosive value that reaches it can be divided by.
    if (corrosive >= rest) {
        impact.CorrosiveDamage *= (corrosive - rest) / corrosive;
        return;
    }

    impact.CorrosiveDamage = 0;
    const float sum = impact.KineticDamage + impact.EnergyDamage + impact.HeatDamage;
    if (sum <= 0) return;
    for (float* damage : {&impact.KineticDamage, &impact.EnergyDamage, &impact.HeatDamage})
        *damage *= 1 - (rest - corrosive) / sum;
}

} // namespace

EnergyShield::EnergyShield(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view,
                           const Options& options)
    : AuxiliaryUnit(UnitClass::Shield, owner, std::move(body), std::move(view)),
      _options(options),
      _corrosiveResistance(owner.Specification().Stats.ShieldCorrosiveResistancePercentage()) {}

void EnergyShield::SetEnabled(bool isEnabled) {
    // The collider is set even when the state stays the same, while the triggers fire only on a
    // change.
    if (auto* collider = Collider()) collider->SetEnabled(isEnabled);
    if (isEnabled == Enabled()) return;

    AuxiliaryUnit::SetEnabled(isEnabled);
    Triggers().Invoke(isEnabled ? ConditionType::OnActivate : ConditionType::OnDeactivate);
}

void EnergyShield::OnCollision(Impact& impact, Unit& other, const CollisionData&) {
    _timeFromLastHit = 0;
    if (impact.IgnoresShield) return SetEnabled(false);

    impact.ApplyImpulse(Body());
    // The push has been given above, so it must leave the impact before that goes on to the owner.
    impact.RemoveImpulse();
    if (impact.EnergyDrain > 0) impact.EnergyDrain *= DrainThatPasses;

    const float absorbed = Absorb(impact);
    if (auto* attacker = other.GetOwnerShip(); absorbed > 0 && attacker && attacker->Stats().Performance)
        attacker->Stats().Performance->TotalShieldDamageDealt += absorbed;

    Owner()->Affect(impact, &other);
}

float EnergyShield::Absorb(Impact& impact) {
    auto& energy = Owner()->Stats().Energy;
    const float damage = impact.GetTotalDamageToShield(_corrosiveResistance);
    // A device without power has an infinite consumption, which must not meet a 0.
    if (energy.TryTake(damage != 0 ? damage * _options.EnergyConsumption : 0)) {
        impact.RemoveDamage();
        return damage;
    }

    // All the energy left is spent: 30 at a consumption of 2 pays for 15 points.
    const float energyLeft = energy.Take(energy.Value());
    const float absorbed = energyLeft > 0 ? energyLeft / _options.EnergyConsumption : 0;
    TakeOut(impact, absorbed, _corrosiveResistance);
    SetEnabled(false);
    return absorbed;
}

void EnergyShield::OnUpdatePhysics(float elapsedTime) {
    _timeFromLastHit += elapsedTime;
    // The share is capped at 1, so a long step ends at the goal and doesn't overshoot it.
    _power += std::min(FadeSpeed * elapsedTime, 1.0f) * ((Enabled() ? 1.0f : 0.0f) - _power);
}

void EnergyShield::OnUpdateView(float) {
    const auto active = _options.Color;
    const auto resting = active.WithAlpha(active.A * _options.RestingOpacity);
    View()->Color = Mix(Common::Color{0, 0, 0, 0}, Mix(active, resting, std::min(_timeFromLastHit, 1.0f)), _power);
}

} // namespace Combat
