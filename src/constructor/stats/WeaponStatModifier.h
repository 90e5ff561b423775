#pragma once

#include "common/math/Color.h"
#include "common/values/StatMultiplier.h"

#include <optional>

namespace Constructor {

// What a ship, its components and whoever fired before change about a weapon and its bullets.
struct WeaponStatModifier {
    Common::StatMultiplier DamageMultiplier;
    Common::StatMultiplier RangeMultiplier;
    Common::StatMultiplier LifetimeMultiplier;
    Common::StatMultiplier FireRateMultiplier;
    Common::StatMultiplier EnergyCostMultiplier;
    Common::StatMultiplier AoeRadiusMultiplier;
    Common::StatMultiplier VelocityMultiplier;
    Common::StatMultiplier HitPointsMultiplier;
    Common::StatMultiplier WeightMultiplier;
    Common::StatMultiplier EffectPowerMultiplier;
    std::optional<Common::Color> Color;
};

} // namespace Constructor
