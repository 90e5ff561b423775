/*
 * Keeps a whole number in a double and rounds after each operation, so values are exact up to
 * 2^53. Conversions to integers stop at the limits of the type instead of overflowing.
 */
#pragma once

#include "common/text/Format.h"

#include <cmath>
#include <compare>

namespace Common {

// A whole number that may grow beyond 64 bits and then loses its last digits.
class FlexInt {
public:
    constexpr FlexInt() = default;
    explicit FlexInt(double value) : _value(std::nearbyint(value)) {}

    FlexInt operator+(FlexInt other) const { return FlexInt(_value + other._value); }
    FlexInt operator-(FlexInt other) const { return FlexInt(_value - other._value); }
    FlexInt operator*(FlexInt other) const { return FlexInt(_value * other._value); }
    // Rounds to the nearest number rather than down: 7 / 4 gives 2. Dividing by zero gives
    // infinity, or NaN for 0 / 0.
    FlexInt operator/(FlexInt other) const { return FlexInt(_value / other._value); }
    constexpr auto operator<=>(const FlexInt&) const = default;

    std::int64_t ToLong() const {
        if (std::isnan(_value)) return 0;
        // The limits are tested before the cast, which is undefined for a double out of range.
        // 2^63 is the first value above INT64_MAX.
        return _value >= 0x1p63 ? INT64_MAX : _value <= -0x1p63 ? INT64_MIN : static_cast<std::int64_t>(_value);
    }
    std::int32_t ToInt() const {
        const auto value = ToLong();
        return value > INT32_MAX ? INT32_MAX : value < INT32_MIN ? INT32_MIN : static_cast<std::int32_t>(value);
    }
    std::string ToString() const { return DoubleFormatter::ToExpandedInGameString(_value); }

private:
    double _value = 0;
};

} // namespace Common
