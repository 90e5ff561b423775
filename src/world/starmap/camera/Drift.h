#pragma once

#include "common/math/Vector2.h"
#include "common/math/Vector3.h"

#include <cmath>
#include <numbers>

// Slow movements for a map that is only decoration. Times are seconds since the start, and angles are degrees.
namespace Galaxy::Drift {

// The map's offset. It goes around once in six minutes, clockwise from the top.
inline Common::Vector2 MapRotation(double time, float radius = 1) {
    const double angle = time * std::numbers::pi / 180;
    return {radius * float(std::sin(angle)), radius * float(std::cos(angle))};
}

struct CameraPose {
    float FieldOfView;
    Common::Vector3 Rotation;
};

// A camera that tumbles about all three axes and breathes in and out.
inline CameraPose CameraRotation(double time) {
    const auto angle = float(time * std::numbers::pi / 180 / 10);
    return {std::sin(10 * angle) * 20 + 50,
            {std::sin(7 * angle) * 360, std::cos(5 * angle) * 360, std::cos(3 * angle) * 360}};
}

} // namespace Galaxy::Drift
