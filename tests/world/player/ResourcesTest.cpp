#include "world/TestWorld.h"

#include <gtest/gtest.h>

using Common::Currency;
using Common::Price;

namespace {

TEST(PlayerResources, FuelStaysInsideTheTank) {
    TestWorld world;
    auto& resources = world.Resources;
    resources.SetFuel(5);
    EXPECT_FALSE(resources.TryConsumeFuel(6));
    EXPECT_TRUE(resources.TryConsumeFuel(5));
    EXPECT_EQ(resources.Fuel(), 0);
    EXPECT_TRUE(resources.TryConsumeFuel(INT32_MIN));
    EXPECT_EQ(resources.Fuel(), 100);

    world.Learn(Player::SkillType::MainFuelCapacity, 2);
    resources.SetFuel(1000);
    EXPECT_EQ(resources.Fuel(), 200);
}

TEST(PlayerResources, EveryCurrencyIsPaidAndTakenAndNeverOverflows) {
    TestWorld world;
    auto& resources = world.Resources;
    for (const auto currency : {Currency::Credits, Currency::Stars, Currency::Tokens, Currency::Snowflakes}) {
        resources.Earn({5, currency});
        EXPECT_EQ(resources.TimesAffordable({2, currency}), 2);
        EXPECT_EQ(resources.TimesAffordable({0, currency}), INT32_MAX);
        EXPECT_FALSE(resources.TryPay({6, currency}));
        EXPECT_THROW(resources.Pay({6, currency}), std::logic_error);
        EXPECT_TRUE(resources.TryPay({4, currency}));
        EXPECT_EQ(resources.Balance(currency), 1);
        resources.Earn({INT64_MAX, currency});
        EXPECT_GE(resources.Balance(currency), INT32_MAX);
    }
    EXPECT_EQ(resources.GetResource(25), INT32_MAX); // the snowflakes

    resources.AddResource(25, 1);
    EXPECT_EQ(resources.Snowflakes(), INT32_MAX);
    EXPECT_TRUE(resources.TryPay({9, Currency::Money}));
    EXPECT_THROW(resources.Earn({9, Currency::Money}), std::invalid_argument);
}

} // namespace
