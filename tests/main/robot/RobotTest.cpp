#include "common/math/NewSeed.h"
#include "main/robot/Captain.h"
#include "main/TestPlayer.h"

#include <gtest/gtest.h>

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

} // namespace
