#include "world/player/loot/DailyReward.h"

#include "world/player/ProductTexts.h"
#include "world/TestWorld.h"

#include <gtest/gtest.h>

using namespace Player;

namespace {

class DailyRewardTest : public testing::Test {
protected:
    // The day of the streak, which the credits tell; 0 when there is no reward.
    int CollectOn(int dayOfJuly) {
        _world.SetDate(2024, 7, dayOfJuly, 9);
        const auto reward = _daily.CollectReward();
        return reward.empty() ? 0 : WithId(reward, "m").Quantity() / 100;
    }

    TestWorld _world;
    DailyReward& _daily = _world.Get<DailyReward>();
};

TEST_F(DailyRewardTest, GrowsWithEachDayInARowAndIsPaidOnceADay) {
    const std::pair<int, int> visits[] = {{1, 1}, {2, 2}, {2, 0}, {3, 3}, {5, 1}, {6, 2}, {4, 0}, {5, 1}};
    for (const auto& [date, streak] : visits) EXPECT_EQ(CollectOn(date), streak) << date;
}

TEST_F(DailyRewardTest, NeitherAYoungGameNorAnOlderSaveIsOfferedOne) {
    EXPECT_FALSE(_daily.IsRewardExists());
    _world.PassHours(25);
    EXPECT_TRUE(_daily.IsRewardExists());

    const auto older = _world.Save();
    CollectOn(1);
    int offers = 0;
    const auto subscription = _world.Get<DailyRewardAvailableSignal>().Subscribe([&] { ++offers; });
    _world.Load(older);
    EXPECT_FALSE(_daily.IsRewardExists());
    _world.SetDate(2024, 7, 2);
    EXPECT_EQ(offers, 1);
}

} // namespace
