/*
 * Adds up what a contact does to a unit, and works out how much of it the shield and the
 * resistances stop. `ApplyShield` has to run before the armour's total is taken, because it moves
 * the absorbed part out of the damage fields and into `ShieldDamage`. `GetTotalDamage` then
 * applies the resistances to what is left.
 */
#include "combat/collision/Impact.h"

#include "combat/motion/Body.h"

#include <algorithm>
#include <stdexcept>

using GameDatabase::DamageType;

namespace Combat {

float Resistance::MinResistance() const {
    return std::min({Kinetic, Energy, Heat});
}

float Resistance::Against(DamageType type) const {
    switch (type) {
    case DamageType::Impact: return Kinetic;
    case DamageType::Energy: return Energy;
    case DamageType::Heat: return Heat;
    // With resistances of 0.2, 0.5 and 0.6, corrosion meets 0.1.
    case DamageType::Corrosive: return 0.5f * MinResistance();
    }
    return 0;
}

float Resistance::ModifyDamage(DamageType type, float damage) const {
    // A resistance of 0.25 turns 40 into 30. Amounts of 0 or less pass unchanged.
    return damage > 0 ? damage * (1 - Against(type)) : damage;
}

void Impact::AddDamage(DamageType type, float amount) {
    if (amount < 0) throw std::logic_error("Damage can't be negative");
    switch (type) {
    case DamageType::Impact: KineticDamage += amount; return;
    case DamageType::Energy: EnergyDamage += amount; return;
    case DamageType::Heat: HeatDamage += amount; return;
    case DamageType::Corrosive: CorrosiveDamage += amount; return;
    }
    throw std::invalid_argument("unknown damage type");
}

void Impact::RemoveDamage() {
    KineticDamage = EnergyDamage = HeatDamage = CorrosiveDamage = 0;
}

void Impact::ApplyImpulse(Body& body, float multiplier) const {
    // Each push acts at its own point, so one off the centre can also turn the body.
    for (const auto& push : Pushes) body.ApplyForce(push.Position, push.Impulse * multiplier);
}

void Impact::Append(const Impact& other) {
    KineticDamage += other.KineticDamage;
    EnergyDamage += other.EnergyDamage;
    HeatDamage += other.HeatDamage;
    CorrosiveDamage += other.CorrosiveDamage;
    Repair += other.Repair;
    ShieldDamage += other.ShieldDamage;
    Effects |= other.Effects;
    Pushes.insert(Pushes.end(), other.Pushes.begin(), other.Pushes.end());
}

float Impact::GetTotalDamage(const Resistance& resistance) const {
    return resistance.ModifyDamage(DamageType::Impact, KineticDamage) +
           resistance.ModifyDamage(DamageType::Energy, EnergyDamage) +
           resistance.ModifyDamage(DamageType::Heat, HeatDamage) +
           resistance.ModifyDamage(DamageType::Corrosive, CorrosiveDamage);
}

float Impact::GetTotalDamageToShield(float corrosiveResistance) const {
    const float corrosive = CorrosiveDamage > 0 ? CorrosiveDamage * (1 - corrosiveResistance) : CorrosiveDamage;
    return KineticDamage + EnergyDamage + HeatDamage + corrosive + ShieldDamage;
}

Impact Impact::GetDamage(const Resistance& resistance) const {
    auto damage = *this;
    damage.KineticDamage *= 1 - resistance.Kinetic;
    damage.EnergyDamage *= 1 - resistance.Energy;
    damage.HeatDamage *= 1 - resistance.Heat;
    damage.CorrosiveDamage *= 1 - resistance.Against(DamageType::Corrosive);
    damage.IgnoresShield = false;
    return damage;
}

void Impact::ApplyShield(float shieldPoints, float corrosiveResistance) {
    // When the direct shield damage alone uses up the points, nothing is left to absorb the rest,
    // which passes on whole.
    if (shieldPoints <= 0 || IgnoresShield || ShieldDamage >= shieldPoints) return;
    // Direct damage is served first: 30 of it leaves 70 of 100 points. A recharge, below 0, adds
    // none.
    if (ShieldDamage > 0) shieldPoints -= ShieldDamage;
    // This lowers `shieldPoints` by what corrosion uses, so the other kinds share only the
    // remainder.
    if (CorrosiveDamage > 0) ApplyShieldToCorrosive(shieldPoints, corrosiveResistance);

    const float sum = KineticDamage + EnergyDamage + HeatDamage;
    if (sum <= 0) return;
    if (sum <= shieldPoints) {
        // This clears corrosion too, but none that got through can be lost: it would have left 0
        // points, fewer than the sum.
        RemoveDamage();
        ShieldDamage += sum;
        return;
    }
    // All three kinds lose the same share. With 60 kinetic, 40 energy and 25 points, 45 and 30
    // remain.
    for (float* damage : {&KineticDamage, &EnergyDamage, &HeatDamage}) *damage -= *damage * shieldPoints / sum;
    ShieldDamage += shieldPoints;
}

void Impact::ApplyShieldToCorrosive(float& shieldPoints, float corrosiveResistance) {
    const float damage = CorrosiveDamage * (1 - corrosiveResistance);
    const float absorbed = std::min(damage, shieldPoints);
    // What gets through is scaled back to its amount before the resistance. With 100 corrosion, a
    // resistance of 0.5 and 20 points, the shield takes 20 of 50 and 60 remains. Full resistance
    // takes the first branch, so nothing is divided by 0.
    CorrosiveDamage = damage <= shieldPoints ? 0 : (damage - shieldPoints) / damage * CorrosiveDamage;
    ShieldDamage += absorbed;
    shieldPoints -= absorbed;
}

} // namespace Combat
