#include "support/ExpectedErrors.h"
#include "support/TextDatabase.h"
#include "world/game/time/GameTime.h"
#include "world/game/time/HolidayManager.h"
#include "world/game/time/InternetTimeService.h"
#include "world/game/time/WebTimeSource.h"
#include "world/states/StateMachine.h"
#include "world/TestWorld.h"

#include <gtest/gtest.h>

using namespace Game;

namespace {

TEST(GameTime, RunsWhileThePlayerPlaysAndIsSaved) {
    TestWorld world;
    auto& stateChanged = world.Get<GameStateChangedSignal>();
    stateChanged.Fire(StateType::StarMap);
    world.Tick(2);
    world.Tick(60); // The program was suspended.
    stateChanged.Fire(StateType::ShipEditor);
    world.Tick(5);
    stateChanged.Fire(StateType::Combat);
    world.Tick(1);

    const auto saved = world.Save();
    world.NewGame();
    EXPECT_EQ(world.Get<GameTime>().TotalPlayTime(), 0);
    world.Load(saved);
    EXPECT_EQ(world.Get<GameTime>().TotalPlayTime(), 3 * TicksPerSecond);
}

TEST(InternetTime, IsAskedForEveryHalfHourUntilARequestFails) {
    TestWorld world;
    world.Tick(1799);
    EXPECT_EQ(world.TimeRequests(), 1);
    world.Tick(1);
    EXPECT_EQ(world.TimeRequests(), 2);

    const ExpectedErrors errors{"Error fetching time: No network"};
    world.FailTimeRequests();
    world.Tick(1800);
    world.Tick(1800);
    EXPECT_EQ(world.TimeRequests(), 3);
    EXPECT_EQ(world.Get<InternetTimeService>().DateTime(), DateTime::FromDate(2024, 7, 1));
}

TEST(InternetTime, OnlyAnAnswerWithADateIsTaken) {
    const auto read = [](const std::string& date) {
        return WebTimeSource::ReadAnswer(R"({"datetime": ")" + date + "\"}");
    };
    const auto noon = DateTime::FromDate(2024, 3, 1).Ticks + 12 * TicksPerHour;
    EXPECT_EQ(DateTime::FromDate(1, 1, 1).Ticks, 0);
    EXPECT_EQ(read("2024-03-01T12:00:00.25+00:00").Time, DateTime::FromUtc(noon + TicksPerSecond / 4));
    EXPECT_EQ(read("2024-02-29T23:30:00.000000000-12:30").Time, DateTime::FromUtc(noon));
    EXPECT_EQ(read("2024-03-01T12:00:00Z").Time, DateTime::FromUtc(noon));
    for (const auto* date : {"", "today", "2023-02-29T12:00:00Z", "2024-03-01T25:00:00Z", "2024-03-01T12:00:00+1"})
        EXPECT_NE(read(date).Error, "") << date;
    for (const auto* body : {"", "<html>", "[]", R"({"datetime": 5})"})
        EXPECT_NE(WebTimeSource::ReadAnswer(body).Error, "") << body;
}

TEST(Holidays, LastTheirDaysAroundTheDate) {
    TextDatabase database({R"({"ItemType": 106, "XmasDaysBefore": 10, "XmasDaysAfter": 7, "EnableEasterEvent": true,
                               "EnableHalloweenEvent": true, "HalloweenDaysAfter": 1})"});
    TestWorld world(database);
    const auto& holidays = world.Get<HolidayManager>();
    const struct {
        int Year, Month, Day, Hour;
        std::string_view Holiday;
    } cases[] = {{2024, 12, 14, 0, ""},      {2024, 12, 14, 23, "Christmas"}, {2025, 1, 1, 23, "Christmas"},
                 {2025, 1, 2, 0, ""},        {2024, 3, 31, 12, "Easter"},     {2025, 4, 20, 0, "Easter"},
                 {2017, 4, 16, 0, "Easter"}, {2025, 3, 31, 12, ""},           {2024, 11, 1, 12, "Halloween"},
                 {2024, 11, 2, 0, ""}};
    for (const auto& date : cases) {
        world.SetDate(date.Year, date.Month, date.Day, date.Hour);
        EXPECT_EQ(holidays.IsChristmas()   ? "Christmas"
                  : holidays.IsEaster()    ? "Easter"
                  : holidays.IsHalloween() ? "Halloween"
                                           : "",
                  date.Holiday)
            << date.Month << "/" << date.Day;
    }
}

} // namespace
