#pragma once

#include "combat/collision/Impact.h"

#include <algorithm>

namespace Combat {

// Keeps off this share of kinetic, energy and heat damage. The ship's own resistances act on the rest.
inline void AddProtection(Resistance& resistance, float share) {
    for (float* value : {&resistance.Kinetic, &resistance.Energy, &resistance.Heat})
        *value = share + *value * std::clamp(1 - share, 0.0f, 1.0f);
}

} // namespace Combat
