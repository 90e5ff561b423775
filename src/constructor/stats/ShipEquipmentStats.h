#pragma once

#include "common/values/StatMultiplier.h"
#include "database/records/Components.h"

namespace Constructor {

// What one component gives, or all that are installed together. Rates are per second.
struct ShipEquipmentStats {
    float ArmorPoints = 0;
    float ArmorRepairRate = 0;
    Common::StatMultiplier ArmorRepairCooldownMultiplier;
    float EnergyPoints = 0;
    float EnergyRecharge = 0;
    float EnergyConsumption = 0;
    Common::StatMultiplier EnergyRechargeCooldownMultiplier;
    float ShieldPoints = 0;
    float ShieldRechargeRate = 0;
    Common::StatMultiplier ShieldRechargeCooldownMultiplier;
    float Weight = 0;
    float WeightReduction = 0; // negative
    float EnergyAbsorption = 0;
    float RammingDamage = 0;
    float KineticResistance = 0; // resistances are in armour points
    float EnergyResistance = 0;
    float ThermalResistance = 0;
    float EnginePower = 0;
    float TurnRate = 0;
    float EnginePowerWithoutEnergy = 0; // what is left when the ship has run dry
    float TurnRateWithoutEnergy = 0;
    float EngineEnergyConsumption = 0;
    bool Autopilot = false;
    Common::StatMultiplier DroneRangeMultiplier;
    Common::StatMultiplier DroneDamageMultiplier;
    Common::StatMultiplier DroneDefenseMultiplier;
    Common::StatMultiplier DroneSpeedMultiplier;
    float DroneReconstructionSpeed = 0;
    Common::StatMultiplier DroneReconstructionTimeMultiplier;
    Common::StatMultiplier WeaponFireRateMultiplier;
    Common::StatMultiplier WeaponDamageMultiplier;
    Common::StatMultiplier WeaponRangeMultiplier;
    Common::StatMultiplier WeaponEnergyCostMultiplier;

    static ShipEquipmentStats FromComponent(const GameDatabase::ComponentStats& component, int cellCount);

    void AddStats(const ShipEquipmentStats& other);
    // What a component costs that gets no energy.
    void AddNegativeStatsOnly(const ShipEquipmentStats& other);
};

} // namespace Constructor
