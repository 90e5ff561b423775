#pragma once

#include "combat/ai/Helpers.h"
#include "combat/ai/ShipControls.h"
#include "combat/ships/Ship.h"

#include <algorithm>
#include <cmath>
#include <numbers>

// The arithmetic that the actions share.
namespace Combat::Classic {

using Helpers::CourseError;
using Helpers::OffsetTo;

// The distance of the centres at which the two touch.
inline float TouchingDistance(const Unit& first, const Unit& second) {
    return (first.Body().Scale() + second.Body().Scale()) / 2;
}

inline float DistanceAfter(float seconds, const Unit& first, const Unit& second) {
    return (OffsetTo(first, second) + (second.Body().Velocity() - first.Body().Velocity()) * seconds).Length();
}

inline float ForwardSpeed(const Ship& ship) {
    return Dot(ship.Body().Velocity(), Direction(ship.Body().Rotation()));
}

// The angle between the centre and the edge of a circle, seen from that distance. From inside it is 90 degrees.
inline float AngularRadius(float radius, float distance) {
    return radius < distance ? std::asin(radius / distance) * (180 / std::numbers::pi_v<float>) : 90;
}

// Turns to the course, and thrusts once the ship nearly faces it. It answers whether it does.
inline bool FlyAlong(float course, const Ship& ship, ShipControls& controls) {
    controls.SetCourse(course);
    const bool isFacing = CourseError(ship, course) < 30;
    if (isFacing) controls.SetThrust(1);
    return isFacing;
}

} // namespace Combat::Classic
