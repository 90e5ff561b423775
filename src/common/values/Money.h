#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <string>

namespace Common {

// An amount of some currency. It never goes below zero, and stays at its largest value instead of overflowing.
// Fractions are rounded up.
class Money {
public:
    constexpr Money() = default;
    constexpr Money(std::integral auto amount) : _amount(amount > 0 ? static_cast<std::int64_t>(amount) : 0) {}
    explicit Money(std::floating_point auto amount) : _amount(Clamp(amount)) {}

    constexpr std::int64_t Amount() const { return _amount; }
    explicit constexpr operator int() const { return ToInt(_amount); }

    friend constexpr Money operator+(Money first, Money second) { return SafeAdd(first._amount, second._amount); }
    friend constexpr Money operator-(Money first, Money second) { return first._amount - second._amount; }
    friend constexpr Money operator*(Money first, Money second) { return SafeMul(first._amount, second._amount); }
    friend constexpr Money operator*(Money amount, std::integral auto factor) {
        return SafeMul(amount._amount, factor);
    }
    friend Money operator*(Money amount, std::floating_point auto factor) {
        return Money(static_cast<double>(amount._amount) * static_cast<double>(factor));
    }
    friend constexpr Money operator/(Money first, Money second) { // 0 for a division by nothing
        return second._amount == 0 ? 0 : first._amount / second._amount;
    }
    Money& operator+=(Money other) { return *this = *this + other; }
    Money& operator-=(Money other) { return *this = *this - other; }

    constexpr auto operator<=>(const Money&) const = default;

    std::string ToString(int maxDigits = 9) const;

    // The same rules for bare numbers.
    static constexpr std::int64_t SafeAdd(std::int64_t first, std::int64_t second) {
        if (first < 0 && second < 0) return 0;
        std::int64_t sum = 0;
        return __builtin_add_overflow(first, second, &sum) ? INT64_MAX : sum;
    }
    static constexpr std::int64_t SafeMul(std::int64_t first, std::int64_t second) {
        if (first < 1 || second < 1) return 0;
        std::int64_t product = 0;
        return __builtin_mul_overflow(first, second, &product) ? INT64_MAX : product;
    }
    static constexpr int ToInt(std::int64_t value) {
        return value < 0 ? 0 : value > INT32_MAX ? INT32_MAX : static_cast<int>(value);
    }
    static std::int64_t Clamp(double value);

private:
    std::int64_t _amount = 0;
};

} // namespace Common
