#include "constructor/stats/ShipEquipmentStats.h"

namespace Constructor {
namespace {

using Common::StatMultiplier;
using GameDatabase::ComponentStats;
using Stats = ShipEquipmentStats;

// What is taken from a component as it is, once or for each of its cells.
template <class Value> struct Source {
    Value Stats::*Sum;
    float ComponentStats::*Part;
};
constexpr Source<float> Amounts[] = {
    {&Stats::ArmorPoints, &ComponentStats::ArmorPoints},
    {&Stats::ArmorRepairRate, &ComponentStats::ArmorRepairRate},
    {&Stats::EnergyPoints, &ComponentStats::EnergyPoints},
    {&Stats::ShieldPoints, &ComponentStats::ShieldPoints},
    {&Stats::ShieldRechargeRate, &ComponentStats::ShieldRechargeRate},
    {&Stats::EnergyAbsorption, &ComponentStats::EnergyAbsorption},
    {&Stats::RammingDamage, &ComponentStats::RammingDamage},
    {&Stats::KineticResistance, &ComponentStats::KineticResistance},
    {&Stats::EnergyResistance, &ComponentStats::EnergyResistance},
    {&Stats::ThermalResistance, &ComponentStats::ThermalResistance},
    {&Stats::EnginePower, &ComponentStats::EnginePower},
    {&Stats::TurnRate, &ComponentStats::TurnRate},
    {&Stats::DroneReconstructionSpeed, &ComponentStats::DronesBuiltPerSecond},
};
constexpr Source<StatMultiplier> Multipliers[] = {
    {&Stats::ArmorRepairCooldownMultiplier, &ComponentStats::ArmorRepairCooldownModifier},
    {&Stats::EnergyRechargeCooldownMultiplier, &ComponentStats::EnergyRechargeCooldownModifier},
    {&Stats::ShieldRechargeCooldownMultiplier, &ComponentStats::ShieldRechargeCooldownModifier},
    {&Stats::DroneRangeMultiplier, &ComponentStats::DroneRangeModifier},
    {&Stats::DroneDamageMultiplier, &ComponentStats::DroneDamageModifier},
    {&Stats::DroneDefenseMultiplier, &ComponentStats::DroneDefenseModifier},
    {&Stats::DroneSpeedMultiplier, &ComponentStats::DroneSpeedModifier},
    {&Stats::DroneReconstructionTimeMultiplier, &ComponentStats::DroneBuildTimeModifier},
    {&Stats::WeaponFireRateMultiplier, &ComponentStats::WeaponFireRateModifier},
    {&Stats::WeaponDamageMultiplier, &ComponentStats::WeaponDamageModifier},
    {&Stats::WeaponRangeMultiplier, &ComponentStats::WeaponRangeModifier},
    {&Stats::WeaponEnergyCostMultiplier, &ComponentStats::WeaponEnergyCostModifier},
};
// What depends on a sign.
constexpr float Stats::*Others[] = {
    &Stats::EnergyRecharge,          &Stats::EnergyConsumption,        &Stats::Weight,
    &Stats::WeightReduction,         &Stats::EnginePowerWithoutEnergy, &Stats::TurnRateWithoutEnergy,
    &Stats::EngineEnergyConsumption,
};

} // namespace

ShipEquipmentStats ShipEquipmentStats::FromComponent(const ComponentStats& component, int cellCount) {
    const float factor = component.Type == GameDatabase::ComponentStatsType::PerOneCell ? cellCount : 1;
    const float recharge = component.EnergyRechargeRate;
    ShipEquipmentStats stats;
    for (const auto& amount : Amounts) stats.*amount.Sum = factor * component.*amount.Part;
    for (const auto& multiplier : Multipliers)
        stats.*multiplier.Sum = StatMultiplier(factor * component.*multiplier.Part);
    stats.Autopilot = component.Autopilot;
    (component.Weight > 0 ? stats.Weight : stats.WeightReduction) = factor * component.Weight;
    if (recharge > 0)
        stats.EnergyRecharge = factor * recharge;
    else
        stats.EnergyConsumption = -(factor * recharge);
    if (recharge >= 0) {
        stats.EnginePowerWithoutEnergy = std::max(stats.EnginePower, 0.f);
        stats.TurnRateWithoutEnergy = std::max(stats.TurnRate, 0.f);
    } else if (component.EnginePower > 0) {
        stats.EngineEnergyConsumption = -recharge;
    }
    return stats;
}

void ShipEquipmentStats::AddStats(const ShipEquipmentStats& other) {
    for (const auto& amount : Amounts) this->*amount.Sum += other.*amount.Sum;
    for (const auto& multiplier : Multipliers) this->*multiplier.Sum += other.*multiplier.Sum;
    for (const auto value : Others) this->*value += other.*value;
    Autopilot |= other.Autopilot;
}

void ShipEquipmentStats::AddNegativeStatsOnly(const ShipEquipmentStats& other) {
    EnergyConsumption += other.EnergyConsumption;
    Weight += other.Weight;
}

} // namespace Constructor
