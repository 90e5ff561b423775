#pragma once

#include "common/values/Money.h"

#include <algorithm>

namespace Common {

enum class Currency : std::int32_t { None, Credits, Stars, Money, Tokens, Snowflakes };

// What something costs.
struct Price {
    Money Amount;
    Common::Currency Currency = Currency::None;

    static constexpr Price Common(Money amount) { return {amount, Currency::Credits}; }
    static constexpr Price Premium(Money amount) { return {amount, Currency::Stars}; }
    static constexpr Price Tokens(Money amount) { return {amount, Currency::Tokens}; }

    constexpr Price operator*(int factor) const { return {Amount * factor, Currency}; }
    Price operator*(float factor) const { return {Amount * factor, Currency}; }
    // A price never falls to nothing, unless it was nothing.
    constexpr Price operator/(int divisor) const {
        return Amount == 0 ? *this : Price{std::max<Money>(Amount / divisor, 1), Currency};
    }

    constexpr Price Min(Money minValue) const { return {std::max(Amount, minValue), Currency}; }
    constexpr Price Max(Money maxValue) const { return {std::min(Amount, maxValue), Currency}; }

    constexpr bool operator==(const Price&) const = default;
    std::string ToString() const { return Amount.ToString(); }
};

} // namespace Common
