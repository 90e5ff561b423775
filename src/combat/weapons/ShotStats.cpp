/*
 * Scatters a shot's value around its nominal one.
 */
#include "combat/weapons/ShotStats.h"

#include "common/math/Random.h"

namespace Combat {

// With a RandomFactor of 0.2, a value of 10 lands between 9 and 11.
float ShotStats::Vary(float value, Common::Random& random) const {
    return RandomFactor > 0 ? value * (1 + (random.NextFloat() - 0.5f) * RandomFactor) : value;
}

} // namespace Combat
