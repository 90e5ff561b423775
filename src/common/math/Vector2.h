/*
 * Gives points, directions and sizes one plain pair of floats with its arithmetic, and adds an
 * upright rectangle that answers in the same pairs. Both are simple values: the operators return
 * new ones, and only the compound assignments change their left side. Dividing by zero follows the
 * float rules and leaves infinities or NaN, which IsFinite() detects.
 */
#pragma once

#include <cmath>

namespace Common {

struct Vector2 {
    float X = 0;
    float Y = 0;

    constexpr Vector2 operator+(Vector2 other) const { return {X + other.X, Y + other.Y}; }
    constexpr Vector2 operator-(Vector2 other) const { return {X - other.X, Y - other.Y}; }
    constexpr Vector2 operator-() const { return {-X, -Y}; }
    constexpr Vector2 operator*(float factor) const { return {X * factor, Y * factor}; }
    constexpr Vector2 operator/(float divisor) const { return {X / divisor, Y / divisor}; }
    constexpr Vector2& operator+=(Vector2 other) { return *this = *this + other; }
    constexpr Vector2& operator-=(Vector2 other) { return *this = *this - other; }
    constexpr Vector2& operator*=(float factor) { return *this = *this * factor; }
    // Compares exactly, without a tolerance, so results of rounded arithmetic seldom suit it.
    constexpr bool operator==(const Vector2&) const = default;

    // Enough for comparing distances, and it saves the square root: (3, 4) gives 25 here and 5
    // from Length().
    constexpr float SquaredLength() const { return X * X + Y * Y; }
    float Length() const { return std::sqrt(SquaredLength()); }
};

constexpr Vector2 operator*(float factor, Vector2 vector) {
    return vector * factor;
}

constexpr float Dot(Vector2 first, Vector2 second) {
    return first.X * second.X + first.Y * second.Y;
}

// Positive when the second vector points to the left of the first.
constexpr float Cross(Vector2 first, Vector2 second) {
    return first.X * second.Y - first.Y * second.X;
}

inline bool IsFinite(Vector2 vector) {
    return std::isfinite(vector.X) && std::isfinite(vector.Y);
}

// A rectangle by its lower left corner; y points up.
struct Rect {
    float X = 0;
    float Y = 0;
    float Width = 0;
    float Height = 0;

    constexpr float Right() const { return X + Width; }
    constexpr float Top() const { return Y + Height; }
    constexpr Vector2 Center() const { return {X + Width / 2, Y + Height / 2}; }
    constexpr Vector2 Size() const { return {Width, Height}; }
    // The left and lower edges belong to the rectangle, the right and upper ones do not, so
    // neighbours that share an edge never both claim a point.
    constexpr bool Contains(Vector2 point) const {
        return point.X >= X && point.X < Right() && point.Y >= Y && point.Y < Top();
    }
    constexpr bool operator==(const Rect&) const = default;
};

} // namespace Common
