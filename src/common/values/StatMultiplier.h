#pragma once

#include "common/math/Approximately.h"

#include <string>

namespace Common {

// A factor on some stat, kept as the bonus: 0.25 stands for 125%. Adding adds bonuses, multiplying multiplies factors.
class StatMultiplier {
public:
    constexpr StatMultiplier() = default;
    explicit constexpr StatMultiplier(float valueMinusOne) : _bonus(valueMinusOne) {}
    static constexpr StatMultiplier FromValue(float value) { return StatMultiplier(value - 1); }

    constexpr float Value() const { return _bonus + 1; }
    constexpr float Bonus() const { return _bonus; }
    bool HasValue() const { return !ApproximatelyEqual(_bonus, 0); }

    constexpr StatMultiplier operator+(StatMultiplier other) const { return StatMultiplier(_bonus + other._bonus); }
    constexpr StatMultiplier operator-(StatMultiplier other) const { return StatMultiplier(_bonus - other._bonus); }
    constexpr StatMultiplier operator*(StatMultiplier other) const { return FromValue(Value() * other.Value()); }
    constexpr StatMultiplier operator+(float modifier) const { return StatMultiplier(_bonus + modifier); }
    constexpr StatMultiplier operator*(float multiplier) const { return FromValue(Value() * multiplier); }
    constexpr StatMultiplier& operator+=(StatMultiplier other) { return *this = *this + other; }
    constexpr StatMultiplier& operator*=(StatMultiplier other) { return *this = *this * other; }
    constexpr bool operator==(const StatMultiplier&) const = default;

    constexpr StatMultiplier AmplifyDelta(float multiplier) const { return StatMultiplier(_bonus * multiplier); }

    std::string ToString() const; // +25%

private:
    float _bonus = 0;
};

} // namespace Common
