#pragma once

#include "common/values/StatMultiplier.h"

namespace Constructor {

// What makes a ship stronger from outside its hull: its level, the player's skills, the rules of the arena.
struct ShipBonuses {
    Common::StatMultiplier ArmorPointsMultiplier;
    Common::StatMultiplier ShieldPointsMultiplier;
    Common::StatMultiplier EnergyMultiplier;
    Common::StatMultiplier DamageMultiplier;
    Common::StatMultiplier VelocityMultiplier;
    Common::StatMultiplier TurnRateMultiplier;
    Common::StatMultiplier RammingDamageMultiplier;
    Common::StatMultiplier ShieldRechargeMultiplier;
    Common::StatMultiplier ExtraHeatResistance;
    Common::StatMultiplier ExtraEnergyResistance;
    Common::StatMultiplier ExtraKineticResistance;
};

} // namespace Constructor
