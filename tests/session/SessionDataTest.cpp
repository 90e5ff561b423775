#include "engine/platform/Files.h"
#include "engine/platform/WallClock.h"
#include "services/saves/SaveStorage.h"
#include "support/ExpectedErrors.h"
#include "support/TemporaryFolder.h"
#include "TestSession.h"

#include <gtest/gtest.h>

using namespace Session;

namespace {

std::int64_t Version(const TestSession& session) {
    return session.Session.Identity().DataVersion;
}

TEST(SessionData, ItsVersionRisesOnceBetweenTwoSaves) {
    TestSession session;
    Play(session);
    const std::function<void()> changes[] = {
        [&] { session->Resources.SetMoney(7); },
        [&] { session->Resources.Resources().Add(1, 1); },
        [&] { session->Game.Counter(); },
        [&] { session->Quests.SetQuestProgress(1, 9, 555, 4, 0); }, // inside a map of a map
        [&] { session->Shop.SetPurchase(9, "fuel", 1); },
        [&] { session->StarMap.SetVisited(77); },
    };
    for (const auto& change : changes) {
        session.Session.Serialize();
        const auto version = Version(session);
        change();
        EXPECT_EQ(Version(session), version + 1);
        session->Resources.SetFuel(session->Resources.Fuel() + 1);
        EXPECT_EQ(Version(session), version + 1);
    }

    session.Session.Serialize();
    const auto version = Version(session);
    session->Resources.SetMoney(7);
    session->StarMap.SetMapScaleFactor(9);
    session->Game.SetTotalPlayTime(9);
    session->Quests.SetQuestProgress(1, 9, 555, 4, 5);
    session->Research.AddTechnology(4);
    EXPECT_EQ(Version(session), version);
}

TEST(SessionData, PlayTimeRunsFromTheGamesStart) {
    Engine::Context context;
    context.Refer(Content());
    AddSession(context);
    auto& session = context.Get<SessionData>();
    session.Tick(1);
    EXPECT_FALSE(session.IsGameStarted());
    EXPECT_THROW(session->Game.Seed(), std::logic_error);
    EXPECT_THROW(session.Serialize(), std::logic_error);

    session.CreateNewGame("mod");
    session.Tick(1);
    EXPECT_FALSE(session.IsGameStarted());
    session->Game.SetGameStartTime(1);
    EXPECT_TRUE(session.IsGameStarted());
    for (int i = 0; i < 599; ++i) session.Tick(0.1f);
    EXPECT_EQ(session.Identity().TimePlayed, 59);
    EXPECT_EQ(session.Identity().ModId, "mod");
}

TEST(SessionData, ReplacesTheGameOnlyByAGoodOne) {
    const ExpectedErrors errors{"The data ends too early"};
    TestSession session;
    session->Resources.SetMoney(5);
    auto bytes = session.Session.Serialize();
    session->Resources.SetMoney(6);

    std::string heard;
    const auto loaded = session.Context.Get<SessionDataLoadedSignal>().Subscribe([&] { heard += "loaded "; });
    const auto created = session.Context.Get<SessionCreatedSignal>().Subscribe(
        [&] { heard += "created " + std::to_string(session->Resources.Money()); });

    const auto before = session.Session.Identity();
    EXPECT_FALSE(session.Session.TryDeserialize({.GameId = 1}, std::span(bytes).first(bytes.size() - 1)));
    EXPECT_EQ(session.Session.Identity().GameId, before.GameId);
    EXPECT_EQ(session->Resources.Money(), 6);
    EXPECT_EQ(heard, "");

    auto formerItems = session->Resources.Resources(); // kept by somebody who missed the news
    EXPECT_TRUE(session.Session.TryDeserialize({.GameId = 1, .TimePlayed = 90, .DataVersion = 8}, bytes));
    EXPECT_EQ(heard, "loaded created 5");
    formerItems.Add(1, 1);
    EXPECT_EQ(session.Session.Identity().TimePlayed, 90);
    EXPECT_EQ(Version(session), 8);
    session->Resources.SetMoney(6);
    EXPECT_EQ(Version(session), 9);
}

TEST(SessionData, GoesOnFromTheLargestNumbersThatAFileCanHold) {
    TestSession session;
    Play(session);
    const auto bytes = session.Session.Serialize();
    ASSERT_TRUE(session.Session.TryDeserialize({.TimePlayed = INT64_MAX, .DataVersion = INT64_MAX}, bytes));
    session.Session.Tick(1);
    session->Resources.SetMoney(1);
    EXPECT_GT(session.Session.Identity().TimePlayed, 0);
    EXPECT_NE(Version(session), INT64_MAX);
}

// Everything was done while the clock was a year ahead. Then it is put right, at once or while the game is not running.
TEST(SessionData, AClockThatIsPutRightClosesNothing) {
    using Engine::WallClock;
    const auto present = WallClock::Now();
    for (const bool hasBegunBefore : {false, true})
        for (const bool isReloaded : {false, true}) {
            const auto setClock = [&](int hours) { WallClock::Set(present + std::chrono::hours(hours)); };
            TestSession session;
            setClock(hasBegunBefore ? -100 : 365 * 24);
            session->Game.SetGameStartTime(Engine::Time::UtcTicks());
            setClock(365 * 24 + 10);
            session.Session.Tick(1);
            session->Shop.SetPurchase(9, "fuel", 100);
            session->Bosses.SetCompleted(9);
            session->Events.Complete(9);
            session->CommonObjects.SetUseTime(9, Engine::Time::UtcTicks());
            session->Pvp.TimerStartTime = Engine::Time::UtcTicks();

            setClock(0);
            if (isReloaded)
                ASSERT_TRUE(session.Session.TryDeserialize({}, session.Session.Serialize()));
            else
                session.Session.Tick(1);
            const auto now = Engine::Time::UtcTicks();
            EXPECT_LE(session->Game.GameStartTime(), now);
            for (const std::int64_t time : {session->Bosses.CompletedTime(9), session->Events.CompletedTime(9),
                                            session->CommonObjects.GetUseTime(9), session->Pvp.TimerStartTime + 0})
                EXPECT_NEAR(double(now - time), 0, double(TestSession::Hour));
            setClock(2);
            const auto purchase = session->Shop.GetPurchase(9, "fuel");
            EXPECT_EQ(session->Shop.NumberOfPurchasedItems(purchase, TestSession::Hour / 60), 0);
        }
    WallClock::Set(std::nullopt);
}

TEST(SessionData, LivesInASaveFileWithABackup) {
    const ExpectedErrors errors{"CheckSumm error"};
    TemporaryFolder folder;
    Services::DesktopSaveFolder files(folder.Path);
    Services::SaveStorage storage(files);
    const auto file = folder.Path / "savegame";

    TestSession session;
    Play(session);
    storage.Save(session.Session);
    const auto saved = session.Session.Serialize();
    Engine::WriteFile(file, "untouched");
    storage.Save(session.Session);
    EXPECT_EQ(Engine::ReadFile(file), "untouched"); // nothing has changed
    session->Resources.SetMoney(1);
    storage.Save(session.Session);
    ASSERT_TRUE(storage.TryLoad(session.Session, ""));
    session->Resources.SetMoney(2);
    storage.Save(session.Session);
    Engine::WriteFile(file, "half a game"); // Of other damage, one in 256 would have the right checksum.

    TestSession next;
    ASSERT_TRUE(Services::SaveStorage(files).TryLoad(next.Session, ""));
    EXPECT_EQ(next->Resources.Money(), 1);
    next->Resources.SetMoney(5'000'000'000);
    EXPECT_EQ(next.Session.Serialize(), saved);
    EXPECT_EQ(next.Session.Identity().GameId, session.Session.Identity().GameId);
}

} // namespace
