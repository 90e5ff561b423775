/*
 * Fills the pools of a ship from its specification, turns each hit into losses of armour, shield
 * and energy, and counts them for both sides. ApplyDamage first lets the shield change the impact,
 * then drains the pools and hands the answers of armour and shield to Count. Resistances are
 * worked out anew at each hit, because the modifications may differ by then. UpdatePhysics
 * recharges only while armour is left, so that repair can't revive a destroyed ship.
 */
#include "combat/ships/ShipStats.h"

#include "combat/ships/Ship.h"
#include "common/Trace.h"
#include "constructor/stats/ShipSpecification.h"

#include <string>

namespace Combat {

void ShipPerformance::Inherit(const ShipPerformance& predecessor) {
    TotalArmorDamageDealt += predecessor.TotalArmorDamageDealt;
    TotalShieldDamageDealt += predecessor.TotalShieldDamageDealt;
    TotalArmorDamageReceived += predecessor.TotalArmorDamageReceived;
    TotalShieldDamageReceived += predecessor.TotalShieldDamageReceived;
    TotalDamageToAllies += predecessor.TotalDamageToAllies;
    TotalDamageRepaired += predecessor.TotalDamageRepaired;
    TotalKills += predecessor.TotalKills;
    TotalDeaths += predecessor.TotalDeaths + 1;
}

ShipStats::ShipStats(const Constructor::ShipSpecification& specification, const Modifications& modifications)
    : _modifications(modifications) {
    const auto& stats = specification.Stats;
    _resistance = {stats.KineticResistancePercentage(), stats.EnergyResistancePercentage(),
                   stats.ThermalResistancePercentage(), stats.EnergyAbsorptionPercentage(),
                   stats.ShieldCorrosiveResistancePercentage()};
    WeaponDamageMultiplier = stats.DamageMultiplier().Value();
    RammingDamageMultiplier = stats.RammingDamageMultiplier();
    HitPointsMultiplier = stats.ArmorMultiplier().Value();

    // Below 0.1 the armour stays Empty, and the ship counts as dead.
    if (stats.ArmorPoints() < 0.1f)
        Common::Trace::LogError("Creating ship with zero armor - " + std::to_string(specification.Info.Id.Value));
    else if (stats.ArmorRepairRate() > 0)
        Armor = ResourcePool::Energy(stats.ArmorPoints(), stats.ArmorRepairRate(), stats.ArmorRepairCooldown());
    else
        Armor = ResourcePool::HitPoints(stats.ArmorPoints());

    if (stats.ShieldPoints() > 0)
        Shield = ResourcePool::Energy(stats.ShieldPoints(), stats.ShieldRechargeRate(), stats.ShieldRechargeCooldown());
    // Unlike the shield, energy is made even with 0 points: such a pool refuses every TryTake,
    // while Empty would grant it.
    Energy = ResourcePool::Energy(stats.EnergyPoints(), stats.EnergyRechargeRate(), stats.EnergyRechargeCooldown());
}

Resistance ShipStats::Resistance() const {
    auto resistance = _resistance;
    _modifications.Apply(resistance);
    return resistance;
}

void ShipStats::ApplyDamage(Impact impact, const Unit& self, Unit* source) {
    if (!IsAlive()) return;
    const auto resistance = Resistance();
    // `impact` is this method's own copy, and the damage to armour, shield and energy below is
    // read after the shield has changed it.
    impact.ApplyShield(Shield.Value(), resistance.ShieldCorrosive);
    if (DamageIndicator) DamageIndicator->ApplyDamage(impact.GetDamage(resistance));

    const float damage = impact.GetTotalDamage(resistance);
    if (damage > 0.1f) TimeFromLastHit = 0;
    // An absorption of 0.5 turns 40 energy damage into 10 points of energy when the hit point
    // multiplier is 2.
    if (resistance.EnergyAbsorption > 0.01f)
        Energy.Refill(resistance.EnergyAbsorption * impact.EnergyDamage / HitPointsMultiplier);

    // A repair of 30 against a damage of 10 makes this -20: the armour refills, and the answer is
    // negative or 0.
    float armorDamage = Armor.Take(damage - impact.Repair);
    Energy.Take(impact.EnergyDrain);
    const float shieldDamage = Shield.Take(impact.ShieldDamage);
    if (Contains(impact.Effects, CollisionEffect::Destroy)) armorDamage = Armor.Take(Armor.MaxValue());
    Count(self, source, armorDamage, shieldDamage);
}

void ShipStats::Count(const Unit& self, Unit* source, float armorDamage, float shieldDamage) {
    const float toArmor = std::max(armorDamage, 0.0f);
    const float toShield = std::max(shieldDamage, 0.0f);
    if (Performance) {
        Performance->TotalArmorDamageReceived += toArmor;
        Performance->TotalShieldDamageReceived += toShield;
    }

    auto* attacker = source ? source->GetOwnerShip() : nullptr;
    if (!attacker || !attacker->Stats().Performance) return;
    auto& counts = *attacker->Stats().Performance;
    if (IsAlly(*attacker, self)) {
        counts.TotalDamageToAllies += toArmor + toShield;
    } else {
        counts.TotalArmorDamageDealt += toArmor;
        counts.TotalShieldDamageDealt += toShield;
        // ApplyDamage returns early for a ship that is already dead, so later hits on it add no
        // second kill. Drones don't count.
        if (toArmor > 0 && !IsAlive() && self.Class() == UnitClass::Ship) ++counts.TotalKills;
    }
    // An armour damage of -20 is a repair and adds 20, whichever side was repaired.
    if (armorDamage < 0) counts.TotalDamageRepaired -= armorDamage;
}

void ShipStats::UpdatePhysics(float elapsedTime) {
    if (!IsAlive()) return;
    if (DamageIndicator) DamageIndicator->Update(elapsedTime);
    Energy.Update(elapsedTime);
    Armor.Update(elapsedTime);
    Shield.Update(elapsedTime);
    TimeFromLastHit += elapsedTime;
}

} // namespace Combat
