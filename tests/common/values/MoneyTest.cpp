#include "common/math/FlexInt.h"
#include "common/values/Price.h"

#include <gtest/gtest.h>

#include <limits>

using namespace Common;

namespace {

TEST(Money, NeverLeavesItsRange) {
    const Money most = INT64_MAX;
    EXPECT_EQ(Money(-5), 0);
    EXPECT_EQ(Money(3) - 5, 0);
    EXPECT_EQ(Money(7) / 0, 0);
    EXPECT_EQ(Money(7) / 2, 3);
    EXPECT_EQ(most + 1, most);
    EXPECT_EQ(Money(1LL << 62) * 4, most);
    EXPECT_EQ(Money(5) * -3, 0);
    EXPECT_EQ(Money(3) * 0.5, 2);
    EXPECT_EQ(Money(100) * 1.1f, 111); // a price raised by a tenth: the float lies a little above it
    EXPECT_EQ(Money(-0.5), 0);
    EXPECT_EQ(Money(0x1p63), most);
    EXPECT_EQ(Money(std::numeric_limits<double>::quiet_NaN()), 0);
    EXPECT_EQ(int(Money(3000000000)), INT32_MAX);
}

TEST(FlexInt, RoundsToEvenAndFitsWhateverIsAsked) {
    EXPECT_EQ(FlexInt(2.5).ToInt(), 2);
    EXPECT_EQ((FlexInt(7) / FlexInt(2)).ToLong(), 4);
    EXPECT_EQ(FlexInt(0x1p63).ToLong(), INT64_MAX);
    EXPECT_EQ(FlexInt(-1e30).ToInt(), INT32_MIN);
    EXPECT_EQ(FlexInt(1234567).ToString(), "1234K");
}

TEST(Price, StaysAPriceWhenDivided) {
    EXPECT_EQ(Price::Premium(10) / 3, Price::Premium(3));
    EXPECT_EQ(Price::Common(2) / 5, Price::Common(1));
    EXPECT_EQ(Price::Common(0) / 5, Price::Common(0));
    EXPECT_EQ(Price::Common(2) * -1, Price::Common(0));
    EXPECT_EQ(Price::Common(10) * 0.1f, Price::Common(2));
    EXPECT_EQ(Price::Tokens(3).Min(5), Price::Tokens(5));
    EXPECT_EQ(Price::Tokens(8).Max(5), Price::Tokens(5));
}

TEST(Format, ShortensLargeNumbers) {
    using namespace DoubleFormatter;
    using namespace ValueFormatter;
    const std::pair<std::string, std::string> cases[] = {
        {AsMoney(0, 9), "0"},
        {AsMoney(999999999, 9), "999,999,999"},
        {AsMoney(1234567890, 9), "1,234,567 K"},
        {AsMoney(12345678901234, 9), "12,345,678 M"},
        {AsMoney(1234567890, 6), "1,234 M"},
        {AsMoney(INT64_MAX, 9), "9,223,372 e12"},
        {ToTruncatedInGameString(999), "999"},
        {ToTruncatedInGameString(99999), "99K"},
        {ToTruncatedInGameString(1.5e12), "1e12"},
        {ToTruncatedInGameString(-0.5), "0"},
        {ToExpandedInGameString(99999.9), "99999"},
        {ToExpandedInGameString(123456), "123K"},
        {ToExpandedInGameString(1234567), "1234K"},
        {ToExpandedInGameString(123456789), "123M"},
        {ToDecimalInGameString(1234567, 3), "1.23M"},
        {ToDecimalInGameString(1134567, 3), "1.13M"},
        {ToDecimalInGameString(12345678, 3), "12.3M"},
        {ToSignedInGameString(5, BigFormat::Truncated), "+5"},
        {ToSignedInGameString(0, BigFormat::Truncated), "0"},
        {AsPercentage(0.125f), "12%"},
        {AsPercentageChange(1.25f), "+25%"},
        {AsPercentageChange(0.8f), "-20%"},
        {AsDecimal(-1234567.5f, 1), "-1,234,567.5"},
        {AsDecimal(-123, 0), "-123"},
        {AsDecimal(999.995f, 2), "1,000.00"},
        {AsShortDecimal(-1.005f), "-1.01"},
        {AsShortDecimal(1200), "1,200"},
        {AsInteger(-12345), "-12,345"},
        {AsInteger(123456), "123K"},
        {AsShortDecimal(2.5f), "2.5"},
        {AsDecimal(-0.04f, 1), "0.0"},
        {AsSignedDecimal(-0.0f), "+0.00"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
    EXPECT_THROW(ToInGameString(1, BigFormat(3)), std::out_of_range);
}

} // namespace
