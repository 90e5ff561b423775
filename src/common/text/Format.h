#pragma once

#include <cstdint>
#include <string>

namespace Common {

enum class BigFormat : std::int32_t {
    Truncated, // 1M
    Expanded,  // 1234K
    Decimal,   // 1.23M
};

// Short texts for numbers that may grow very large. They are the same in every language.
namespace DoubleFormatter {

int DigitsInDouble(double value); // before the point
std::string GetDigitsSuffix(int digits);

std::string ToTruncatedInGameString(double value);
std::string ToExpandedInGameString(double value);
std::string ToDecimalInGameString(double value, int significant);

std::string ToInGameString(double value, BigFormat format);
std::string ToSignedInGameString(double value, BigFormat format);

} // namespace DoubleFormatter

namespace ValueFormatter {

std::string AsMoney(std::int64_t value, int maxDigits); // 1,234,567 K
int DigitsInLong(std::int64_t value);                   // a minus sign counts

std::string AsPercentage(float value);       // 0.25 is 25%
std::string AsPercentageChange(float value); // 1.25 is +25%
std::string AsInteger(float value);          // 12,345 and 123K
std::string AsSignedInteger(float value);
std::string AsDecimal(float value, int digits); // 1,234.50
std::string AsShortDecimal(float value);        // 1,234.5: two decimals at most
std::string AsSignedDecimal(float value);

} // namespace ValueFormatter
} // namespace Common
