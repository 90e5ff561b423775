#pragma once

#include "common/math/Geometry.h"

#include <algorithm>
#include <cmath>

namespace Combat {

using Common::RotationHelpers::Angle;
using Common::RotationHelpers::Direction;
using Common::RotationHelpers::Transform;

// From 0 to 360.
inline float WrapAngle(float angle) {
    return std::clamp(angle - std::floor(angle / 360) * 360, 0.0f, 360.0f);
}

// The shorter turn from one heading to the other, in (-180, 180].
inline float DeltaAngle(float from, float to) {
    const float turn = WrapAngle(to - from);
    return turn > 180 ? turn - 360 : turn;
}

} // namespace Combat
