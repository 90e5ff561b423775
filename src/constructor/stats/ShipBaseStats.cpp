#include "constructor/stats/ShipBaseStats.h"

namespace Constructor {

ShipBaseStats::ShipBaseStats(const GameDatabase::Ship& ship, ShipLayout layout)
    : ArmorMultiplier(ship.Features.ArmorBonus),
      ShieldMultiplier(ship.Features.ShieldBonus),
      EnergyMultiplier(ship.Features.EnergyBonus),
      ShipWeightMultiplier(ship.Features.ShipWeightBonus),
      EquipmentWeightMultiplier(ship.Features.EquipmentWeightBonus),
      VelocityMultiplier(ship.Features.VelocityBonus),
      TurnRateMultiplier(ship.Features.TurnRateBonus),
      DroneBuildSpeedMultiplier(ship.Features.DroneBuildSpeedBonus),
      DroneAttackMultiplier(ship.Features.DroneAttackBonus),
      DroneDefenseMultiplier(ship.Features.DroneDefenseBonus),
      Layout(std::move(layout)),
      BuiltinDevices(ship.Features.BuiltinDevices),
      Barrels(ship.Barrels),
      MaxSatelliteSize(ship.SizeClass),
      MaxSatelliteModelSize(ship.ModelScale) {}

} // namespace Constructor
