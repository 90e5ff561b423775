#pragma once

#include "combat/ai/ShipControls.h"
#include "combat/ships/Ship.h"

#include <algorithm>
#include <cmath>
#include <numbers>

// The arithmetic that the actions share.
namespace Combat::Classic {

inline Vector2 Offset(const Unit& from, const Unit& to) {
    return to.Body().Position() - from.Body().Position();
}

// The distance of the centres at which the two touch.
inline float TouchingDistance(const Unit& first, const Unit& second) {
    return (first.Body().Scale() + second.Body().Scale()) / 2;
}

inline float DistanceAfter(float seconds, const Unit& first, const Unit& second) {
    return (Offset(first, second) + (second.Body().Velocity() - first.Body().Velocity()) * seconds).Length();
}

inline float ForwardSpeed(const Ship& ship) {
    return Dot(ship.Body().Velocity(), Direction(ship.Body().Rotation()));
}

// How far the ship has to turn, either way.
inline float Deviation(const Ship& ship, float course) {
    return std::abs(DeltaAngle(ship.Body().Rotation(), course));
}

// The angle between the centre and the edge of a circle, seen from that distance. From inside it is 90 degrees.
inline float AngularRadius(float radius, float distance) {
    return radius < distance ? std::asin(radius / distance) * (180 / std::numbers::pi_v<float>) : 90;
}

// Turns to the course, and thrusts once the ship nearly faces it. It answers whether it does.
inline bool FlyAlong(float course, const Ship& ship, ShipControls& controls) {
    controls.SetCourse(course);
    const bool isFacing = Deviation(ship, course) < 30;
    if (isFacing) controls.SetThrust(1);
    return isFacing;
}

} // namespace Combat::Classic
