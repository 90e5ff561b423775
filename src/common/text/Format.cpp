/*
 * Writes numbers as text: shortened with a suffix, as percentages, or rounded with commas between
 * thousands. DoubleFormatter counts the digits, divides away a multiple of three of them and
 * appends the matching suffix. ValueFormatter builds on that and on the local helpers, which round
 * and group the written digits instead of the binary value.
 */
#include "common/text/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <stdexcept>

namespace Common {
namespace {

constexpr double LeastShortened = 100000; // Smaller numbers are written out.

// Whole numbers without a point, others with what 15 digits can tell.
std::string Text(double value) {
    char text[32];
    const auto end = std::to_chars(text, std::end(text), value + 0.0, std::chars_format::general, 15).ptr; // no "-0"
    return {text, end};
}

std::string Percent(float share) {
    // With the usual rounding mode halves go to the even neighbour, so 0.125 gives 12%, unlike in
    // Rounded().
    return Text(std::nearbyint(share * 100)) + "%";
}

// Rounds the number as it is written, halves away from zero. Its binary value would turn 1.005 into 1.00.
std::string Rounded(float value, std::size_t decimals) {
    if (!std::isfinite(value)) return Text(value);
    char text[64];
    std::string digits(text, std::to_chars(text, std::end(text), std::abs(value), std::chars_format::fixed).ptr);
    const auto point = std::min(digits.find('.'), digits.size());
    digits.erase(point, 1);
    // Keeps one digit more than wanted, which alone decides the rounding: 1.005 with two decimals
    // is "1005", and its final 5 turns "100" into "101", hence 1.01.
    digits.resize(point + decimals + 1, '0');

    bool carries = digits.back() >= '5';
    digits.pop_back();
    for (auto digit = digits.rbegin(); carries && digit != digits.rend(); ++digit) {
        carries = *digit == '9';
        *digit = carries ? '0' : static_cast<char>(*digit + 1);
    }
    // The carry ran past the first digit: 9.996 went from "999" to "000" and now becomes "1000",
    // hence 10.00.
    if (carries) digits.insert(0, "1");

    const bool isNegative = value < 0 && digits.find_first_not_of('0') != std::string::npos; // no "-0"
    if (decimals > 0) digits.insert(digits.size() - decimals, ".");
    return isNegative ? "-" + digits : digits;
}

// Puts commas between thousands.
std::string Grouped(std::string number) {
    const auto point = std::min(number.find('.'), number.size());
    const std::size_t first = number.starts_with('-') ? 1 : 0;
    // Works leftward from the point, so an inserted comma never shifts a place still to come.
    // Starting behind the sign keeps "-123" from becoming "-,123".
    for (auto place = point; place > first + 3;) number.insert(place -= 3, ",");
    return number;
}

} // namespace

int DoubleFormatter::DigitsInDouble(double value) {
    // Zero and non-finite values have no usable logarithm and count as one digit.
    if (value == 0 || !std::isfinite(value)) return 1;
    return static_cast<int>(std::floor(std::log10(std::abs(value)) + 1));
}

std::string DoubleFormatter::GetDigitsSuffix(int digits) {
    switch (digits) {
    case 0: return "";
    case 3: return "K";
    case 6: return "M";
    case 9: return "B";
    default: return "e" + std::to_string(digits);
    }
}

std::string DoubleFormatter::ToTruncatedInGameString(double value) {
    if (std::abs(value) < 1) return Text(std::trunc(value));
    // Leaves one to three digits before the suffix: 1234567 has 7 digits, drops 6 and gives "1M".
    const int digits = (DigitsInDouble(value) - 1) / 3 * 3;
    return Text(std::floor(value / std::pow(10, digits))) + GetDigitsSuffix(digits);
}

std::string DoubleFormatter::ToExpandedInGameString(double value) {
    if (std::abs(value) < LeastShortened) return Text(std::floor(value));
    // Drops three digits fewer than the whole groups, which leaves three to five: 1234567 gives
    // "1234K".
    const int digits = std::max(DigitsInDouble(value) / 3 * 3 - 3, 0);
    return Text(std::floor(value / std::pow(10, digits))) + GetDigitsSuffix(digits);
}

std::string DoubleFormatter::ToDecimalInGameString(double value, int significant) {
    if (std::abs(value) < LeastShortened) return Text(std::trunc(value));
    const int all = DigitsInDouble(value);
    const int digits = (all - 1) / 3 * 3;
    // With three significant digits, 1234567 loses 4, leaving 123; scaling by 10 to the power 4 -
    // 6 makes it "1.23M".
    const int dropped = all - std::max(significant, 1);
    return Text(std::pow(10, dropped - digits) * std::floor(value / std::pow(10, dropped))) + GetDigitsSuffix(digits);
}

std::string DoubleFormatter::ToInGameString(double value, BigFormat format) {
    switch (format) {
    case BigFormat::Truncated: return ToTruncatedInGameString(value);
    case BigFormat::Expanded: return ToExpandedInGameString(value);
    case BigFormat::Decimal: return ToDecimalInGameString(value, 3);
    }
    throw std::out_of_range("format");
}

std::string DoubleFormatter::ToSignedInGameString(double value, BigFormat format) {
    return (value > 0 ? "+" : "") + ToInGameString(value, format);
}

std::string ValueFormatter::AsMoney(std::int64_t value, int maxDigits) {
    const int digits = DigitsInLong(value);
    if (digits <= maxDigits) return Grouped(std::to_string(value));
    // Rounds up to whole groups of three, so that the rest fits: 12345678 with at most 6 digits
    // loses one group and gives "12,345 K".
    const int thousands = (digits - maxDigits + 2) / 3;
    for (int i = 0; i < thousands; ++i) value /= 1000;
    return Grouped(std::to_string(value)) + " " + DoubleFormatter::GetDigitsSuffix(3 * thousands);
}

int ValueFormatter::DigitsInLong(std::int64_t value) {
    if (value == 0) return 1;
    // The minus sign counts as a digit, so -1234 gives 5. Converting to double first lets std::abs
    // take even the smallest 64-bit number.
    return static_cast<int>(std::log10(std::abs(static_cast<double>(value)))) + (value < 0 ? 2 : 1);
}

std::string ValueFormatter::AsPercentage(float value) {
    return Percent(value);
}

std::string ValueFormatter::AsPercentageChange(float value) {
    // The value is a factor, of which only the distance from 1 is shown: 1.25 gives "+25%" and 0.5
    // gives "-50%".
    return value >= 1 ? "+" + Percent(value - 1) : "-" + Percent(1 - value);
}

std::string ValueFormatter::AsInteger(float value) {
    const auto text = DoubleFormatter::ToDecimalInGameString(value, 3);
    // Only numbers below the limit are grouped; above it the text is already short and ends in a
    // suffix.
    return std::abs(value) < LeastShortened ? Grouped(text) : text;
}

std::string ValueFormatter::AsSignedInteger(float value) {
    return (value > 0 ? "+" : "") + AsInteger(value);
}

std::string ValueFormatter::AsDecimal(float value, int digits) {
    // A digit count outside 0 to 99 means two decimals; AsSignedDecimal() passes -1 for that.
    return Grouped(Rounded(value, digits < 0 || digits > 99 ? 2 : digits));
}

std::string ValueFormatter::AsShortDecimal(float value) {
    auto number = Rounded(value, 2);
    // With two decimals there is always a point to stop at, so 100.00 loses only the zeros behind
    // it and, in the next step, the point.
    if (std::isfinite(value)) number.erase(number.find_last_not_of('0') + 1);
    if (number.ends_with('.')) number.pop_back();
    return std::isfinite(value) ? Grouped(number) : number;
}

std::string ValueFormatter::AsSignedDecimal(float value) {
    // Zero gets a plus here, but none in AsSignedInteger().
    return (value >= 0 ? "+" : "") + AsDecimal(value, -1);
}

} // namespace Common
