/*
 * A plain triple of floats with sum, difference, scaling and length. Equality is exact, so a value
 * that has been through rounding may no longer equal the one it came from.
 */
#pragma once

#include <cmath>

namespace Common {

struct Vector3 {
    float X = 0;
    float Y = 0;
    float Z = 0;

    constexpr Vector3 operator+(Vector3 other) const { return {X + other.X, Y + other.Y, Z + other.Z}; }
    constexpr Vector3 operator-(Vector3 other) const { return {X - other.X, Y - other.Y, Z - other.Z}; }
    constexpr Vector3 operator*(float factor) const { return {X * factor, Y * factor, Z * factor}; }
    constexpr bool operator==(const Vector3&) const = default;

    float Length() const { return std::sqrt(X * X + Y * Y + Z * Z); }
};

} // namespace Common
