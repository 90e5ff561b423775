#include "common/Cached.h"

#include <gtest/gtest.h>

TEST(CachedTest, ItComputesAgainOnlyForOtherArgumentsOrAfterAReset) {
    int calls = 0;
    Common::Cached<int, int> cached([&](int value) { return value + ++calls; });
    EXPECT_EQ(cached.GetValue(10), 11);
    EXPECT_EQ(cached.GetValue(10), 11);
    EXPECT_EQ(cached.GetValue(20), 22);
    cached.Reset();
    EXPECT_EQ(cached.GetValue(20), 23);
}
