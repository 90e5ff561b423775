#pragma once

#include "common/math/Geometry.h"

#include <algorithm>
#include <cmath>

namespace Combat {

using Common::RotationHelpers::Angle;
using Common::RotationHelpers::Direction;
using Common::RotationHelpers::NormalizeAngle;
using Common::RotationHelpers::Transform;

// The shorter turn from one heading to the other, in (-180, 180].
inline float DeltaAngle(float from, float to) {
    const float turn = NormalizeAngle(to - from);
    return turn > 180 ? turn - 360 : turn;
}

} // namespace Combat
