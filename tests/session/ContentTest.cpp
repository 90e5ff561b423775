/*
 * Changes the parts of a saved session through a TestSession and reads them back, to pin down the
 * rules each part keeps. Listener records the signals sent on the way, so a test also sees which
 * changes stay silent. Where time matters, BeganHoursAgo moves the start of the game instead of
 * waiting. Several tests end with Reset, because some values are meant to survive it.
 */
#include "TestSession.h"

#include <gmock/gmock.h>

using namespace Session;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Writes down what a signal says.
template <class Signal> struct Listener {
    // Each signal adds "!" and then its values, so "!5!5" means two signals with 5, and "!" one
    // without values. The handler keeps this, so a Listener must stay where it was built.
    explicit Listener(TestSession& session)
        : _subscription(session.Context.Get<Signal>().Subscribe(
              [this](auto... values) { Heard += "!", ((Heard += std::to_string(values)), ...); })) {}

    // Declared before the subscription, so it exists before the first signal and until the
    // subscription has ended.
    std::string Heard;

private:
    Common::Subscription _subscription;
};

TEST(Content, EveryAmountIsSignalledWhenItChanges) {
    TestSession session;
    Listener<MoneyValueChangedSignal> money(session);
    Listener<FuelValueChangedSignal> fuel(session);
    Listener<ResourcesChangedSignal> others(session);
    session->Resources.SetMoney(5);
    // Setting the same amount again sends nothing.
    session->Resources.SetMoney(5);
    session->Resources.SetFuel(-3);
    session->Resources.Resources().Add(7, 2);
    EXPECT_EQ(money.Heard, "!5");
    EXPECT_EQ(fuel.Heard, "!-3");
    EXPECT_EQ(others.Heard, "!");
    EXPECT_EQ(session->Resources.Resources()[7], 2);
}

TEST(Content, TheMotherShipTravels) {
    TestSession session;
    Listener<PlayerPositionChangedSignal> position(session);
    EXPECT_EQ(session->StarMap.FurthestVisitedStar(), -1);
    // The second 3 is no move and stays silent. After 9 and 4 the last position is 9, the star
    // before the current one.
    for (const int star : {3, 3, 9, 4}) session->StarMap.SetPlayerPosition(star);
    EXPECT_EQ(position.Heard, "!3!9!4");
    EXPECT_EQ(session->StarMap.LastPlayerPosition(), 9);
    EXPECT_TRUE(session->StarMap.IsVisited(9));
    EXPECT_EQ(session->StarMap.FurthestVisitedStar(), 9);
    session->StarMap.SetBookmark(9, "home");
    session->StarMap.SetBookmark(4, "x");
    // An empty text removes the bookmark.
    session->StarMap.SetBookmark(4, "");
    EXPECT_FALSE(session->StarMap.HasBookmark(4));

    // Puts the ship back at star 0 and drops the bookmarks, but the visited stars stay known.
    session->StarMap.Reset();
    EXPECT_EQ(session->StarMap.PlayerPosition(), 0);
    EXPECT_EQ(session->StarMap.GetBookmark(9), "");
    EXPECT_TRUE(session->StarMap.IsVisited(9));
}

TEST(Content, AStarIsSecuredOnce) {
    using enum Occupant;
    TestSession session;
    Listener<NewStarSecuredSignal> secured(session);
    // Becoming Empty after Passive and again after Aggressive makes the two signals; the other
    // changes are silent.
    for (const auto occupant : {Passive, Empty, Aggressive, Empty, Unknown, Aggressive}) {
        session->StarMap.SetEnemy(5, occupant);
        EXPECT_EQ(session->StarMap.GetEnemy(5), occupant);
    }
    EXPECT_EQ(secured.Heard, "!5!5");
}

TEST(Content, QuestsRunAtSeveralStars) {
    TestSession session;
    auto& quests = session->Quests;
    quests.SetQuestProgress(1, 5, 50, 1, 100);
    // The same quest at the same star is updated, not added: its start time stays 100. At star 7
    // it runs separately, so LastStartTime is 300.
    quests.SetQuestProgress(1, 5, 50, 2, 200); // moves on
    quests.SetQuestProgress(1, 7, 70, 1, 300);
    EXPECT_EQ(quests.QuestStartTime(1, 5), 100);
    EXPECT_EQ(quests.LastStartTime(1), 300);
    EXPECT_THAT(quests.GetActiveQuests(), ElementsAre(QuestInformation{1, 5, 50, 2}, QuestInformation{1, 7, 70, 1}));
    EXPECT_EQ(quests.TotalQuestCount(), 2);

    quests.SetQuestCompleted(1, 5, true, 400);
    // Star 9 enters the total although the quest was never started there, which makes three. The
    // last completion time stays 400, the later of the two.
    quests.SetQuestCompleted(1, 9, false, 350); // an earlier time doesn't count
    EXPECT_TRUE(quests.IsQuestActive(1) && !quests.IsQuestActive(1, 5));
    EXPECT_EQ(quests.LastCompletionTime(1), 400);
    EXPECT_EQ(quests.TotalQuestCount(), 3);
    quests.CancelQuest(1, 7);
    EXPECT_FALSE(quests.IsQuestActive(1));
    EXPECT_TRUE(quests.HasBeenStarted(1) && quests.HasBeenCompleted(1));
    EXPECT_THAT(quests.GetQuestProgress(1), IsEmpty());

    // Relations are held within -100 and 100.
    quests.SetFactionRelations(3, 150);
    quests.SetCharacterRelations(3, -101);
    EXPECT_EQ(quests.GetFactionRelations(3), 100);
    EXPECT_EQ(quests.GetCharacterRelations(3), -100);
    quests.Reset();
    EXPECT_FALSE(quests.HasBeenStarted(1));
}

TEST(Content, TimesAreExactToTheHour) {
    TestSession session;
    session.BeganHoursAgo(1.5);
    const auto start = session->Game.GameStartTime();
    // Stored times are cut to whole hours since the start, so 1.5 hours become start + Hour.
    session->Bosses.SetCompleted(30);
    session->Bosses.SetCompleted(30);
    session->Events.Complete(5);
    EXPECT_EQ(session->Bosses.CompletedTime(30), start + TestSession::Hour);
    EXPECT_EQ(session->Bosses.DefeatCount(30), 2);
    EXPECT_EQ(session->Events.CompletedTime(5), start + TestSession::Hour);
    EXPECT_EQ(session->Events.CompletedTime(6), 0);
    // A time before the start counts as 0 rather than negative, and an hour short of one tick
    // isn't counted yet.
    EXPECT_EQ(TicksToGameTime(start - TestSession::Hour, start, TimeUnits::Minutes), 0);
    EXPECT_EQ(TicksToGameTime(start + TestSession::Hour - 1, start, TimeUnits::Hours), 0);
}

TEST(Content, MarketsGetTheirStockBack) {
    TestSession session;
    session->Shop.SetPurchase(9, "fuel", 8);
    session.BeganHoursAgo(10.5);
    // Replaces the quantity instead of adding to it: 3, not 11. The time is kept as 10 full hours.
    session->Shop.SetPurchase(9, "fuel", 3);
    const auto purchase = session->Shop.GetPurchase(9, "fuel");
    EXPECT_EQ(purchase.Time, 10);
    EXPECT_EQ(session->Shop.GetPurchase(9, "ore").Quantity, 0);

    // One item comes back for each full hour since hour 10. At 11.1 hours one has passed, so 3 - 1
    // = 2 are left; at 99 the result stops at 0. A renewal time of 0 brings nothing back.
    const std::pair<double, int> leftAfter[] = {{10.9, 3}, {11.1, 2}, {12.1, 1}, {99, 0}};
    for (const auto& [hours, left] : leftAfter) {
        session.BeganHoursAgo(hours);
        EXPECT_EQ(session->Shop.NumberOfPurchasedItems(purchase, TestSession::Hour), left) << hours;
        EXPECT_EQ(session->Shop.NumberOfPurchasedItems(purchase, 0), 3);
    }
}

TEST(Content, SkillsAreResetAtARisingPrice) {
    TestSession session;
    Listener<PlayerSkillsResetSignal> reset(session);
    // Without any skill there is nothing to reset: neither the counter nor the signal moves.
    session->Upgrades.ResetSkills();
    EXPECT_EQ(session->Upgrades.ResetCounter(), 0);
    for (int i = 0; i < 12; ++i) {
        session->Upgrades.AddSkill(i);
        session->Upgrades.ResetSkills();
    }
    EXPECT_FALSE(session->Upgrades.HasSkill(11));
    // The counter stops at 10, while the signal is still sent for all twelve resets.
    EXPECT_EQ(session->Upgrades.ResetCounter(), 10);
    EXPECT_EQ(reset.Heard, std::string(12, '!'));
}

TEST(Content, RegionsAndWormholes) {
    TestSession session;
    auto& regions = session->Regions;
    // The first pair is spelled out because the list takes its element type from it.
    for (const auto& [region, faction] : {std::pair(9, 1), {2, 6}, {4, 6}}) regions.SetRegionFactionId(region, faction);
    for (const int region : {9, 2, 30}) regions.SetRegionCaptured(region, true);
    // Region 30 has no faction and is left out. Faction 6 comes first although region 9, with
    // faction 1, was captured before.
    EXPECT_THAT(regions.GetCapturedFactions(), ElementsAre(6, 1));
    EXPECT_EQ(regions.TryGetRegionFactionId(30), std::nullopt);
    regions.SetStarbaseDefensePower(2, 500);
    // Forgets the explored regions but keeps the defense power of a starbase.
    regions.Reset();
    EXPECT_EQ(regions.ExploredRegionCount(), 0);
    EXPECT_EQ(regions.TryGetStarbaseDefensePower(2), 500u);

    session->Wormholes.SetTarget(4, 8);
    // A wormhole joins two stars both ways, so 8 is already taken by 4. The refused call leaves 12
    // without a target, which reads as -1.
    EXPECT_THROW(session->Wormholes.SetTarget(8, 12), std::logic_error);
    EXPECT_EQ(session->Wormholes.GetTarget(8), 4);
    EXPECT_EQ(session->Wormholes.GetTarget(12), -1);
}

} // namespace
