#include "gui/windows/Window.h"
#include "services/text/Localization.h"
#include "session/StarLayout.h"
#include "support/ExpectedErrors.h"
#include "support/RecordingLog.h"
#include "support/TextDatabase.h"
#include "world/quests/QuestGame.h"
#include "world/quests/QuestInfo.h"
#include "world/quests/QuestWorld.h"
#include "world/quests/requirements/RequirementBuilder.h"

#include <gmock/gmock.h>

using namespace Quests;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

std::string QuestRecord(int id, const std::string& fields, const std::string& nodes) {
    return R"({"ItemType": 15, "Name": "Quest )" + std::to_string(id) + R"(", "Id": )" + std::to_string(id) + ", " +
           fields + R"( "Nodes": [)" + nodes + "]}";
}

const std::string Reward = R"({"ItemType": 16, "Id": 1, "Loot": {"Type": 3, "MinAmount": 70, "MaxAmount": 70}})";
const std::string Talk = R"({"Id": 1, "Type": 10, "Actions": [{"TargetNode": 2}]}, {"Id": 2, "Type": 40})";

struct Story {
    explicit Story(std::vector<std::string> records) : Database(std::move(records)) {}

    Session::QuestData& Journal() { return World.Session->Quests; }
    void PassMinutes(int minutes) {
        for (int i = 0; i < minutes * 2; ++i) World.Tick(30);
    }

    TextDatabase Database;
    TestWorld World{Database};
    QuestGame Game{World};
};

TEST(QuestManager, AQuestAsksLeadsToAStarFightsAndPaysOnceThroughSavesAndLoads) {
    Story story({Reward, QuestRecord(7, "", R"(
        {"Id": 1, "Type": 10, "Actions": [{"TargetNode": 6, "Requirement": {"Type": 2}}, {"TargetNode": 2}]},
        {"Id": 2, "Type": 17, "Transitions": [{"TargetNode": 3, "Requirement": {"Type": 7, "MinValue": 4}}]},
        {"Id": 3, "Type": 21, "DefaultTransition": 4, "FailureTransition": 6},
        {"Id": 4, "Type": 35, "Loot": 1, "DefaultTransition": 5}, {"Id": 5, "Type": 40}, {"Id": 6, "Type": 41})")});
    auto& game = story.Game;
    game.Start(7);
    EXPECT_EQ(game.Manager.Quests().at(0)->Seed(), TestWorld::DefaultSeed + 8);
    ASSERT_EQ(game.Dialog.value().Actions.size(), 1u);
    game.Answer(0);

    const int target = game.Manager.Quests().at(0)->Beacons().at(0);
    EXPECT_EQ(Session::StarLayout::Distance(0, target), 4);
    story.World.SaveAndLoad();
    game.EndBattle(true); // It is somebody else's.
    EXPECT_TRUE(game.Manager.IsQuestObjective(target));

    story.World.Session->StarMap.SetEnemy(target, Session::Occupant::Empty);
    story.World.Session->StarMap.SetPlayerPosition(target);
    story.World.Get<Gui::WindowClosedSignal>().Fire("Market", Gui::WindowExitCode::Ok);
    for (int frame = 0; frame < 2; ++frame) story.World.Tick();
    EXPECT_FALSE(game.Manager.IsQuestObjective(target)) << "A quest notices at once what was reached in a window";
    story.World.SaveAndLoad();
    story.World.Tick();
    EXPECT_THAT(game.Calls, ElementsAre("occupants 0", "occupants 0")) << "A load offers the battle again";

    game.EndBattle(true);
    story.World.Tick();
    EXPECT_EQ(story.World.Session->Resources.Money(), 70);
    EXPECT_EQ(story.Journal().GetQuestStatistics(7).CompletionCount, 1);
    EXPECT_THAT(game.Manager.Quests(), IsEmpty());
}

TEST(QuestManager, EveryActionReachesTheGameWithItsValues) {
    std::string nodes;
    int id = 1;
    for (const int type : {11, 12, 25, 26, 30, 37, 50, 55, 51, 56, 52, 57, 60, 61, 62}) {
        nodes += R"({"Character": 3, "Faction": 2, "Loot": 1, "Value": 9, "Type": )" + std::to_string(type) +
                 R"(, "Id": )" + std::to_string(id) + R"(, "DefaultTransition": )" + std::to_string(id + 1) + "},";
        ++id;
    }
    Story story({Reward, R"({"ItemType": 19, "Id": 3})", R"({"ItemType": 14, "Id": 2})",
                 QuestRecord(1, "", nodes + R"({"Id": 16, "Type": 40})")});
    story.Game.Start(1);
    EXPECT_THAT(story.Game.Calls,
                ElementsAre("shipyard 9", "workshop 9", "suppress 0 1", "suppress 0 0", "retreat", "trade 1",
                            "character 3 9 0", "character 3 9 1", "faction 0 9 0", "faction 0 9 1", "power 0 9 0",
                            "power 0 9 1", "capture 0 1", "capture 0 0", "owner 0 2"));
    EXPECT_EQ(story.Journal().GetQuestStatistics(1).CompletionCount, 1);
}

TEST(QuestManager, TheNewestWaitingQuestIsServedFirstAndItsEndWakesOthers) {
    Story story({QuestRecord(2, R"("StartCondition": 4,)", Talk), QuestRecord(3, R"("StartCondition": 4,)", Talk),
                 QuestRecord(4, "", R"({"Id": 1, "Type": 17, "Transitions": [{"TargetNode": 2,
                     "Requirement": {"Type": 9, "ItemId": 3}}]}, {"Id": 2, "Type": 40})")});
    story.Game.Start(4);
    story.Game.Answer(0);
    EXPECT_TRUE(story.Journal().HasBeenCompleted(3));
    EXPECT_TRUE(story.Journal().HasBeenCompleted(4));
    EXPECT_FALSE(story.Journal().HasBeenCompleted(2));
    EXPECT_TRUE(story.Game.Dialog);
}

TEST(QuestManager, ADialogWhoseAnswersHaveClosedMakesWayForTheNextQuest) {
    Story story({QuestRecord(1, "", Talk), QuestRecord(2, "", Talk), QuestRecord(3, "", R"(
        {"Id": 1, "Type": 10, "Actions": [{"TargetNode": 2, "Requirement": {"Type": 6, "MaxValue": 0}}]},
        {"Id": 2, "Type": 40})")});
    auto& game = story.Game;
    for (const int id : {1, 2, 3}) game.Start(id); // The first one's dialog keeps the others waiting.
    const int farAway = Session::StarLayout::PositionToId(9, 0);
    story.World.Session->StarMap.SetEnemy(farAway, Session::Occupant::Aggressive);
    story.World.Session->StarMap.SetPlayerPosition(farAway);

    game.Dialog.reset();
    game.Manager.InvokeAction(game);
    ASSERT_FALSE(game.Dialog);
    story.World.Tick();
    EXPECT_TRUE(game.Dialog);
}

TEST(QuestManager, ADialogIsShownAsSoonAsThePlayerHasWhatItAsksFor) {
    Story story({R"({"ItemType": 20, "Id": 4, "Name": "Key"})", QuestRecord(1, "", R"(
        {"Id": 1, "Type": 10, "Actions": [{"TargetNode": 2, "Requirement": {"Type": 25, "ItemId": 4}}]},
        {"Id": 2, "Type": 40})")});
    story.Game.Start(1);
    story.PassMinutes(1);
    ASSERT_FALSE(story.Game.Dialog);
    story.World.Resources.AddResource(4, 1);
    story.World.Tick();
    ASSERT_TRUE(story.Game.Dialog);
    story.Game.Answer(0);
    EXPECT_TRUE(story.Journal().HasBeenCompleted(1));
}

TEST(QuestManager, AnAnswerSaysThatItStartsAFightAndWhatItCosts) {
    Story story({QuestRecord(1, "", R"(
        {"Id": 1, "Type": 10, "Actions": [{"TargetNode": 2}, {"TargetNode": 3, "Requirement":
            {"Type": 26, "Loot": {"Type": 3, "MinAmount": 70, "MaxAmount": 70}}}]},
        {"Id": 2, "Type": 21, "DefaultTransition": 3}, {"Id": 3, "Type": 40})")});
    story.World.Resources.SetMoney(70);
    story.Game.Start(1);
    const auto& answers = story.Game.Dialog.value().Actions;
    ASSERT_EQ(answers.size(), 2u);
    EXPECT_EQ(answers[0].Severity, Severity::Danger);
    EXPECT_EQ(answers[1].Severity, Severity::Info);
    EXPECT_EQ(answers[1].Requirements.GetPrice(), Common::Price::Common(70));
}

TEST(QuestManager, AWaitRunsFromTheQuestsStartAlsoInAnOldGame) {
    for (const int type : {0, 3}) { // common, temporary
        Story story({QuestRecord(1, "\"QuestType\": " + std::to_string(type) + ",", R"(
            {"Id": 1, "Type": 17, "Transitions": [{"TargetNode": 2, "Requirement": {"Type": 40, "MinValue": 5}}]},
            {"Id": 2, "Type": 40})")});
        story.PassMinutes(60);
        story.Game.Start(1);
        story.PassMinutes(4);
        EXPECT_EQ(story.Game.Manager.Quests().size(), 1u) << type;
        story.PassMinutes(2);
        EXPECT_THAT(story.Game.Manager.Quests(), IsEmpty()) << type;
    }
}

TEST(QuestManager, ASaveRightAfterAPaymentDoesNotPayAgain) {
    Story story({Reward, QuestRecord(1, "", Talk), QuestRecord(2, "", R"(
        {"Id": 1, "Type": 35, "Loot": 1, "DefaultTransition": 2}, {"Id": 2, "Type": 40})")});
    auto& game = story.Game;
    for (const int id : {1, 2}) game.Start(id);
    game.Dialog.reset();
    game.Manager.InvokeAction(game); // The map does this when it becomes active, which is between two ticks.
    const auto money = story.World.Session->Resources.Money();

    story.World.SaveAndLoad();
    story.World.Tick();
    EXPECT_TRUE(story.Journal().HasBeenCompleted(2));
    EXPECT_EQ(story.World.Session->Resources.Money(), money);
}

TEST(QuestManager, TheTypeDecidesWhetherAQuestStartsAgain) {
    // How many run after beacons at the stars 1, 1 and 2, and whether one starts once they are all completed.
    for (const auto& [type, running, returns] :
         {std::tuple(0, 2u, true), {1, 1u, true}, {2, 1u, false}, {3, 3u, true}, {4, 2u, true}}) {
        Story story(
            {QuestRecord(1, R"("StartCondition": 1, "Weight": 1, "QuestType": )" + std::to_string(type) + ",", Talk)});
        for (const int star : {1, 1, 2}) story.Game.Fire(QuestEvent::BeaconActivated(star, 5));
        EXPECT_EQ(story.Game.Manager.Quests().size(), running) << type;
        EXPECT_EQ(story.Journal().IsQuestActive(1), type != 3) << type;
        while (story.Game.Dialog) story.Game.Answer(0);
        story.Game.Fire(QuestEvent::BeaconActivated(1, 5));
        EXPECT_EQ(story.Game.Dialog.has_value(), returns) << type;
    }
}

TEST(QuestManager, WeightsBelowOneLeaveAChanceForNothing) {
    const std::string branches = R"({"Id": 1, "Type": 16, "DefaultTransition": 3, "Transitions": [
        {"TargetNode": 2, "Weight": 0.2}]}, {"Id": 2, "Type": 40}, {"Id": 3, "Type": 41})";
    Story story({QuestRecord(1, R"("StartCondition": 2, "Weight": 0.5,)", branches),
                 QuestRecord(2, R"("StartCondition": 2, "Weight": 9, "Level": 5,)", Talk)});
    for (int seed = 0; seed < 600; ++seed) story.Game.Fire(QuestEvent::LocalEncounter(1, seed * 7919));
    EXPECT_NEAR(story.Journal().GetQuestStatistics(1).CompletionCount, 60, 25);
    EXPECT_NEAR(story.Journal().GetQuestStatistics(1).FailureCount, 240, 40);
    EXPECT_FALSE(story.Journal().HasBeenStarted(2)) << "It is for stars further out";
}

TEST(QuestManager, ADailyQuestWaitsOutItsPause) {
    Story story(
        {QuestRecord(1, R"("StartCondition": 7, "Weight": 72,)", R"({"Id": 1, "Type": 40})")}); // 15 to 25 minutes
    story.PassMinutes(14);
    EXPECT_FALSE(story.Journal().HasBeenStarted(1));
    story.PassMinutes(12);
    EXPECT_EQ(story.Journal().GetQuestStatistics(1).CompletionCount, 1);
}

TEST(QuestManager, AHolidayStartsItsQuestOnceHoweverOftenTheGameIsLoaded) {
    Story story({QuestRecord(1, R"("QuestType": 1,)", Talk), R"({"ItemType": 106, "XmasQuest": 1})"});
    EXPECT_THAT(story.Game.Manager.Quests(), IsEmpty());
    story.World.SetDate(2024, 12, 25);
    story.World.SaveAndLoad();
    story.World.SaveAndLoad();
    EXPECT_EQ(story.Game.Manager.Quests().size(), 1u);
}

TEST(QuestManager, ABrokenQuestEndsAsAnErrorUnderItsName) {
    for (const auto* nodes : {
             "",
             R"({"Id": 1, "Type": 15, "DefaultTransition": 1})",
             R"({"Id": 1, "Type": 30, "DefaultTransition": 1})",
             R"({"Id": 1, "Type": 43, "Quest": 1, "DefaultTransition": 2}, {"Id": 2, "Type": 42})",
             R"({"Id": 1, "Type": 30, "DefaultTransition": 9})",
             R"({"Id": 1, "Type": 20, "DefaultTransition": 2, "FailureTransition": 2}, {"Id": 2, "Type": 40})",
             R"({"Id": 1, "Type": 17})",
             R"({"Id": 1000, "Type": 1}, {"Id": 5000, "Type": 1})",
         }) {
        Story story({QuestRecord(1, R"("QuestType": 3,)", nodes), QuestRecord(2, "", Talk)});
        RecordingLog log;
        story.Game.Start(1);
        for (int i = 0; i < 110; ++i) story.World.Tick();
        EXPECT_THAT(log.Take(), HasSubstr("Quest 1")) << nodes;
        EXPECT_THAT(story.Game.Manager.Quests(), IsEmpty()) << nodes;
        story.Game.Start(2);
        EXPECT_TRUE(story.Game.Dialog) << nodes;
    }
}

TEST(QuestManager, ALoopOfRetreatsEndsUnlessThePlayerHasASayInIt) {
    const std::string retreat = R"({"Id": 2, "Type": 30, "DefaultTransition": 1})";
    Story story({QuestRecord(7, "", R"({"Id": 1, "Type": 10, "Actions": [{"TargetNode": 2}]}, )" + retreat),
                 QuestRecord(8, "", R"({"Id": 1, "Type": 30, "DefaultTransition": 2}, )" + retreat)});
    auto& game = story.Game;
    game.Start(7);
    for (int i = 0; i < 30; ++i) game.Answer(0);
    EXPECT_EQ(game.Calls.size(), 30u);

    // The open dialog keeps the game from acting by itself, so each retreat takes a tick, as a flight would.
    const ExpectedErrors errors{"Quest - infinite loop", "Error has occured - Quest 8"};
    game.Start(8);
    for (int i = 0; i < 30; ++i) {
        game.Manager.InvokeAction(game);
        story.World.Tick();
    }
    EXPECT_FALSE(story.Journal().IsQuestActive(8));
    EXPECT_TRUE(story.Journal().IsQuestActive(7));
}

TEST(QuestManager, ASaveLoadsWhoseQuestOrNodeIsGone) {
    Story story({QuestRecord(1, "", Talk)});
    story.Journal().SetQuestProgress(1, 0, 5, 77, 0);
    story.Journal().SetQuestProgress(99, 0, 5, 1, 0);
    const ExpectedErrors errors{"QuestFactory: quest not found - 99"};
    story.World.SaveAndLoad();
    ASSERT_EQ(story.Game.Manager.Quests().size(), 1u);
    EXPECT_EQ(story.Game.Manager.Quests()[0]->ActiveNodeId(), 1);
}

TEST(QuestRequirements, AnswerAndDescribeThemselves) {
    const struct {
        std::string Record;
        bool IsMet;
        std::string Description;
    } cases[] = {
        {R"("Type": 1)", false},
        {R"("Type": 2)", false},
        {R"("Type": 3)", true},
        {R"("Type": 6, "MinValue": 0, "MaxValue": 0)", true},
        {R"("Type": 6, "MinValue": 1200, "MaxValue": 5)", false},
        {R"("Type": 8)", false},
        {R"("Type": 9)", false},
        {R"("Type": 15, "Character": 3, "MinValue": 10)", true},
        {R"("Type": 15, "Character": 3, "MaxValue": -5)", false},
        {R"("Type": 25, "ItemId": 4, "MinValue": 2)", true, "2x Key"},
        {R"("Type": 26, "Loot": {"Type": 25, "ItemId": 4, "MinAmount": 3, "MaxAmount": 3})", false, "3x Key"},
        {R"("Type": 26, "Loot": {"Type": 3, "MinAmount": 5000, "MaxAmount": 5000})", false, "Credits: 5,000"},
        {R"("Type": 40, "MinValue": 1)", false, "Time left: 60 seconds"},
        {R"("Type": 41, "MaxValue": 24)", false, "Time left: 24 hours"},
        {R"("Type": 2, "Requirements": [{"Type": 30}, {"Type": 8}, {"Type": 41, "MaxValue": 49}])", false,
         "Time left: 2 days"},
    };
    for (const auto& [record, isMet, description] : cases) {
        Story story({R"({"ItemType": 19, "Id": 3})", R"({"ItemType": 20, "Id": 4, "Name": "Key"})",
                     QuestRecord(1, R"("Requirement": {)" + record + "},", Talk)});
        story.Journal().SetCharacterRelations(3, 50);
        story.World.Resources.AddResource(4, 2);
        const auto requirement = BuildRequirement(story.Database.Find<GameDatabase::QuestModel>(1)->Requirement, {},
                                                  story.World.Get<QuestWorld>());
        EXPECT_EQ(requirement.IsMet(), isMet) << record;
        EXPECT_EQ(requirement.GetDescription(story.World.Get<Services::Localization>()), description) << record;
    }
}

#ifdef __SANITIZE_ADDRESS__
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, std::size_t),
                                                         void (*)(const volatile void*));
thread_local int allocations = 0;

TEST(QuestManager, AnIdleTickAllocatesNothing) {
    Story story({QuestRecord(1, "", Talk)});
    story.Game.Start(1);
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, std::size_t) { ++allocations; },
                                              [](const volatile void*) {});
    const int before = allocations;
    for (int i = 0; i < 100; ++i) story.Game.Manager.Tick(0.02f);
    EXPECT_EQ(allocations, before);
}
#endif

} // namespace
