#pragma once

#include "combat/Forward.h"

#include <algorithm>
#include <cmath>

namespace Combat {

// Keeps a number within what a battle can calculate with. A mod's formulas may give anything, and factors multiply with
// each generation of spawned bullets.
inline float Limited(float value) {
    constexpr float Largest = 1e6f;
    return std::isnan(value) ? 0 : std::clamp(value, -Largest, Largest);
}

inline Vector2 Limited(Vector2 vector) {
    return {Limited(vector.X), Limited(vector.Y)};
}

} // namespace Combat
