#include "common/math/NewSeed.h"
#include "main/robot/Captain.h"
#include "main/TestPlayer.h"

#include <gtest/gtest.h>

#include <array>

namespace {

// `./bench campaign` plays on to the ending.
TEST(RobotTest, PlaysTheOpeningAndWinsMostOfIt) {
    Common::RepeatNewSeeds(1);
    Robot::Clock clock;
    TestPlayer player;
    player.Launch();

    const auto report = Robot::Captain(player.Program().Context(), clock, 4).Play(10);

    SCOPED_TRACE(report.Diary() + report.Totals());
    EXPECT_EQ(report.Stranded, std::nullopt);
    EXPECT_TRUE(report.GoodStart().IsMet);
    EXPECT_NE(report.Battles.back().Story, report.Battles.front().Story);
    EXPECT_GT(report.PartsFitted, 0);
    EXPECT_GT(report.Skills, 0);
}

TEST(RobotTest, ABeginnerWinsTheFirstBattleWithKeysAndWithTheMouse) {
    for (const auto device : {Robot::Beginner::Device::Keys, Robot::Beginner::Device::Mouse}) {
        Common::RepeatNewSeeds(1);
        Robot::Clock clock;
        TestPlayer player;
        player.Launch();
        Robot::Captain captain(player.Program().Context(), clock, 1);
        captain.PutBeginner(device);

        const auto report = captain.Play(1);
        EXPECT_TRUE(report.Battles.at(0).IsWon) << report.Diary();
    }
}

TEST(RobotTest, ABandOfLevelsIsFairBetweenHalfLostAndNoShipLost) {
    const Robot::Battle clean{.Level = 11, .IsWon = true}, costly{.Level = 20, .IsWon = true, .ShipsLost = 1};
    const Robot::Battle lost{.Level = 15, .ShipsLost = 3}, lostInNextBand{.Level = 21}, lostBeyond{.Level = 151};
    const struct {
        std::vector<Robot::Battle> Battles;
        bool IsFair;
    } cases[] = {
        {{clean, clean}, false},      {{clean, costly}, true},      {{clean, lost}, true},
        {{clean, lost, lost}, false}, {{costly, lostBeyond}, true}, {{costly, lostInNextBand}, false},
    };
    for (const auto& [battles, isFair] : cases) {
        const Robot::Report report{.Battles = battles};
        EXPECT_EQ(report.FairLevels().IsMet, isFair) << report.Diary();
    }
}

TEST(RobotTest, AChapterCountsTheTriesOnTheWayToIt) {
    Robot::Report report{.Battles = std::vector<Robot::Battle>(4, {.Story = 1196})};
    report.Battles.insert(report.Battles.end(), 3, {.Story = 1197});
    report.Battles.push_back({.Story = 1135});
    EXPECT_TRUE(report.ShortChapters().IsMet) << report.ShortChapters().Text;
    report.Battles.push_back({.Story = 1197});
    EXPECT_FALSE(report.ShortChapters().IsMet) << report.ShortChapters().Text;
}

TEST(RobotTest, LossesRiseEvenly) {
    // The battles lost of ten in each stretch of 30 levels.
    const struct {
        std::array<int, 5> Lost;
        bool IsEven;
    } cases[] = {
        {{0, 1, 1, 2, 3}, true},
        {{1, 0, 1, 2, 3}, false},
        {{0, 0, 1, 3, 3}, false},
        {{1, 1, 1, 1, 1}, true},
    };
    for (const auto& [lost, isEven] : cases) {
        Robot::Report report;
        for (int stretch = 0; stretch < 5; ++stretch)
            for (int i = 0; i < 10; ++i)
                report.Battles.push_back({.Level = 30 * (stretch + 1), .IsWon = i >= lost[stretch]});
        EXPECT_EQ(report.RisingLosses().IsMet, isEven) << report.RisingLosses().Text;
    }
}

} // namespace
