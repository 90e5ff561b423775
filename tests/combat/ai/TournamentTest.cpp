/*
 * Runs a small tournament with tree pilots and another with classic ones, and holds the totals
 * against limits for decided fights, silent ships and uneven matches.
 */
#include "combat/ai/Tournament.h"

#include <gtest/gtest.h>

namespace {

class ShortTournament : public testing::TestWithParam<Pilots> {};

// `./bench tournament` lets all builds fight.
TEST_P(ShortTournament, EqualsDecideTheirFightsAndTheBetterPilotWins) {
    constexpr int Lasers = 34, Missiles = 72, Beams = 66, Railguns = 53;
    Tournament tournament(GetParam());
    for (const int id : {Lasers, Missiles, Beams, Railguns})
        tournament.Enter(*Content().Find<GameDatabase::ShipBuild>(id));

    SCOPED_TRACE(testing::PrintToString(tournament.Remarks));
    // Four builds that aren't starbases fight three times each, and of these 12 fights 11 have to
    // be decided, because 10 * 10 is less than 9 * 12.
    EXPECT_GE(10 * tournament.Decided, 9 * tournament.Fights);
    EXPECT_EQ(tournament.IdleShips + tournament.OutrangedShips, 0);
    EXPECT_GT(2 * tournament.WonByTheBetter, tournament.UnevenFights);
    if (GetParam() == Pilots::Classic) return;
    for (const auto& [size, seconds] : tournament.MedianSeconds())
        EXPECT_TRUE(seconds > 10 && seconds < 60) << static_cast<int>(size) << ": " << seconds;
}

INSTANTIATE_TEST_SUITE_P(, ShortTournament, testing::Values(Pilots::Trees, Pilots::Classic));

} // namespace
