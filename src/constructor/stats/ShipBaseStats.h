#pragma once

#include "common/values/StatMultiplier.h"
#include "constructor/ship/ShipLayout.h"
#include "database/records/Ships.h"

namespace Constructor {

// What a hull gives by itself, and what its modifications make of that.
struct ShipBaseStats {
    ShipBaseStats(const GameDatabase::Ship& ship, ShipLayout layout);

    Common::StatMultiplier DamageMultiplier;
    Common::StatMultiplier ArmorMultiplier;
    Common::StatMultiplier ShieldMultiplier;
    Common::StatMultiplier EnergyMultiplier;
    Common::StatMultiplier ShipWeightMultiplier;
    Common::StatMultiplier EquipmentWeightMultiplier;
    Common::StatMultiplier VelocityMultiplier;
    Common::StatMultiplier TurnRateMultiplier;
    Common::StatMultiplier EnergyResistanceMultiplier;
    Common::StatMultiplier HeatResistanceMultiplier;
    Common::StatMultiplier KineticResistanceMultiplier;
    Common::StatMultiplier ShieldRechargeCooldownMultiplier;
    Common::StatMultiplier EnergyRechargeCooldownMultiplier;
    Common::StatMultiplier DroneBuildSpeedMultiplier;
    Common::StatMultiplier DroneAttackMultiplier;
    Common::StatMultiplier DroneDefenseMultiplier;
    float RegenerationRate = 0; // share of the armour points a second
    ShipLayout Layout;
    GameDatabase::List<const GameDatabase::Device*> BuiltinDevices;
    GameDatabase::List<GameDatabase::Barrel> Barrels;
    GameDatabase::SizeClass MaxSatelliteSize;
    float MaxSatelliteModelSize;
};

} // namespace Constructor
