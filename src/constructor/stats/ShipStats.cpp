#include "constructor/stats/ShipStats.h"

#include <algorithm>

namespace Constructor {

ShipStats::ShipStats(const GameDatabase::Ship& ship, const GameDatabase::ShipSettings& settings,
                     ShipBaseStats baseStats)
    : BaseStats(std::move(baseStats)),
      _ship(&ship),
      _settings(&settings) {}

Common::StatMultiplier ShipStats::DamageMultiplier() const {
    return Bonuses.DamageMultiplier * BaseStats.DamageMultiplier.Value();
}

Common::StatMultiplier ShipStats::ArmorMultiplier() const {
    return Bonuses.ArmorPointsMultiplier * BaseStats.ArmorMultiplier;
}

Common::StatMultiplier ShipStats::ShieldMultiplier() const {
    return Bonuses.ShieldPointsMultiplier * BaseStats.ShieldMultiplier;
}

float ShipStats::ArmorPointsWithoutBonuses() const {
    const float points =
        EquipmentStats.ArmorPoints + _settings->BaseArmorPoints + _settings->ArmorPointsPerCell * CellCount();
    return points < 1 ? 0 : points;
}

float ShipStats::ArmorPoints() const {
    return ArmorPointsWithoutBonuses() * ArmorMultiplier().Value();
}

float ShipStats::ArmorRepairRate() const {
    const float regeneration = BaseStats.RegenerationRate + (_ship->Features.Regeneration ? 0.01f : 0);
    return EquipmentStats.ArmorRepairRate * Bonuses.ArmorPointsMultiplier.Value() * BaseStats.ArmorMultiplier.Value() +
           std::max(0.f, regeneration * ArmorPoints());
}

float ShipStats::ArmorRepairCooldown() const {
    return _settings->ArmorRepairCooldown * std::max(0.f, EquipmentStats.ArmorRepairCooldownMultiplier.Value());
}

float ShipStats::EnergyPoints() const {
    return (_settings->BaseEnergyPoints + EquipmentStats.EnergyPoints) * BaseStats.EnergyMultiplier.Value() *
           Bonuses.EnergyMultiplier.Value();
}

float ShipStats::EnergyRechargeRate() const {
    return _settings->BaseEnergyRechargeRate - EquipmentStats.EnergyConsumption +
           EquipmentStats.EnergyRecharge * BaseStats.EnergyMultiplier.Value() * Bonuses.EnergyMultiplier.Value();
}

float ShipStats::EnergyRechargeCooldown() const {
    return _settings->EnergyRechargeCooldown * std::max(0.f, EquipmentStats.EnergyRechargeCooldownMultiplier.Value()) *
           BaseStats.EnergyRechargeCooldownMultiplier.Value();
}

float ShipStats::ShieldPoints() const {
    return EquipmentStats.ShieldPoints * BaseStats.ShieldMultiplier.Value() * Bonuses.ShieldPointsMultiplier.Value();
}

float ShipStats::ShieldRechargeRate() const {
    return (EquipmentStats.ShieldRechargeRate + _settings->BaseShieldRechargeRate) *
           Bonuses.ShieldPointsMultiplier.Value() * BaseStats.ShieldMultiplier.Value() *
           Bonuses.ShieldRechargeMultiplier.Value();
}

float ShipStats::ShieldRechargeCooldown() const {
    return _settings->ShieldRechargeCooldown * std::max(0.f, EquipmentStats.ShieldRechargeCooldownMultiplier.Value()) *
           BaseStats.ShieldRechargeCooldownMultiplier.Value();
}

float ShipStats::Weight() const {
    const float hull = BaseStats.ShipWeightMultiplier.Value();
    const float least = _settings->MinimumWeightPerCell;
    const float weight = hull * _settings->DefaultWeightPerCell * CellCount() +
                         BaseStats.EquipmentWeightMultiplier.Value() * EquipmentStats.Weight +
                         EquipmentStats.WeightReduction;
    return std::max({hull * least * CellCount(), 5 * least, weight}) / 1000;
}

float ShipStats::EnginePower() const {
    return Bonuses.VelocityMultiplier.Value() * BaseStats.VelocityMultiplier.Value() * EquipmentStats.EnginePower;
}

float ShipStats::TurnRate() const {
    return Bonuses.TurnRateMultiplier.Value() * BaseStats.TurnRateMultiplier.Value() * EquipmentStats.TurnRate;
}

float ShipStats::EnginePowerWithoutEnergy() const {
    return Bonuses.VelocityMultiplier.Value() * BaseStats.VelocityMultiplier.Value() *
           EquipmentStats.EnginePowerWithoutEnergy;
}

float ShipStats::TurnRateWithoutEnergy() const {
    return Bonuses.TurnRateMultiplier.Value() * BaseStats.TurnRateMultiplier.Value() *
           EquipmentStats.TurnRateWithoutEnergy;
}

Common::StatMultiplier ShipStats::WeaponDamageMultiplier() const {
    return EquipmentStats.WeaponDamageMultiplier * Bonuses.DamageMultiplier.Value() *
           BaseStats.DamageMultiplier.Value();
}

Common::StatMultiplier ShipStats::DroneDamageMultiplier() const {
    return EquipmentStats.DroneDamageMultiplier + BaseStats.DroneAttackMultiplier;
}

Common::StatMultiplier ShipStats::DroneDefenseMultiplier() const {
    return EquipmentStats.DroneDefenseMultiplier + BaseStats.DroneDefenseMultiplier;
}

float ShipStats::DroneReconstructionSpeed() const {
    return (_settings->BaseDroneReconstructionSpeed + EquipmentStats.DroneReconstructionSpeed) *
           BaseStats.DroneBuildSpeedMultiplier.Value();
}

float ShipStats::DroneBuildSpeed() const {
    return DroneReconstructionSpeed() / EquipmentStats.DroneReconstructionTimeMultiplier.Value();
}

float ShipStats::DroneBuildTime() const {
    const float speed = DroneReconstructionSpeed();
    return speed > 0 ? EquipmentStats.DroneReconstructionTimeMultiplier.Value() / speed : 0;
}

float ShipStats::RammingDamageMultiplier() const {
    return Bonuses.RammingDamageMultiplier.Value() * (1 + ShareBesideArmor(RammingDamage()));
}

float ShipStats::EnergyAbsorption() const {
    return EquipmentStats.EnergyAbsorption * Bonuses.ArmorPointsMultiplier.Value();
}

float ShipStats::EnergyResistance() const {
    return Resistance(EquipmentStats.EnergyResistance, _ship->Features.EnergyResistance +
                                                           BaseStats.EnergyResistanceMultiplier.Bonus() +
                                                           Bonuses.ExtraEnergyResistance.Bonus());
}

float ShipStats::KineticResistance() const {
    return Resistance(EquipmentStats.KineticResistance, _ship->Features.KineticResistance +
                                                            BaseStats.KineticResistanceMultiplier.Bonus() +
                                                            Bonuses.ExtraKineticResistance.Bonus());
}

float ShipStats::ThermalResistance() const {
    return Resistance(EquipmentStats.ThermalResistance, _ship->Features.HeatResistance +
                                                            BaseStats.HeatResistanceMultiplier.Bonus() +
                                                            Bonuses.ExtraHeatResistance.Bonus());
}

float ShipStats::Resistance(float equipment, float shares) const {
    const float points = equipment * ArmorMultiplier().Value();
    return points + shares * (ArmorPoints() + points);
}

float ShipStats::ShareBesideArmor(float points) const {
    // The sum is 0 for a hull without armour, and for one whose weakness is as large as its armour.
    const float sum = ArmorPoints() + points;
    return points / (sum != 0 ? sum : 0.001f);
}

} // namespace Constructor
