#include "database/Database.h"
#include "database/records/All.h"
#include "engine/controls/Control.h"
#include "gui/windows/GuiManager.h"
#include "main/Campaign.h"
#include "main/TestMod.h"
#include "services/scenes/Messenger.h"
#include "services/scenes/SceneManager.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"
#include "world/quests/QuestInfo.h"
#include "world/quests/QuestManager.h"
#include "world/quests/QuestWorld.h"
#include "world/quests/UserInteraction.h"
#include "world/starmap/GalaxyMap.h"
#include "world/starmap/ShipRange.h"

#include <gmock/gmock.h>

#include <vector>

using namespace GameDatabase;
using namespace Quests;

namespace {

// A speaker, an enemy and a reward, with answers whose events carry their number.
UserInteraction FullDialog(TestPlayer& player, int answers) {
    const auto& database = player.Get<Database>();
    const auto& character = *database.All<Character>().front();
    const QuestInfo quest{.Level = 24, .Seed = 3};
    UserInteraction dialog{.Message = "This lane has been in the family for three weeks, and we are sentimental. ",
                           .CharacterName = character.Name,
                           .CharacterAvatar = character.AvatarIcon};
    for (const auto* fleet : database.All<GameDatabase::Fleet>())
        if (dialog.EnemyData.EnemyFleet.size() < 3)
            dialog.EnemyData = player.Get<QuestWorld>().CreateEnemy(fleet, quest);
    for (const auto* loot : database.All<LootModel>())
        if (dialog.Loot.Items.size() < 3) dialog.Loot = player.Get<QuestWorld>().CreateLoot(loot, quest);
    for (int i = 0; i < answers; ++i)
        dialog.Actions.push_back({{.Type = QuestEventType::ActionButtonPressed, .Answer = i},
                                  "Answer " + std::to_string(i),
                                  {.Price = [i] { return i == 1 ? Common::Price::Common(500) : Common::Price(); }},
                                  i == 0 ? Severity::Danger : Severity::Info});
    return dialog;
}

void Open(TestPlayer& player, const UserInteraction& dialog) {
    player.Get<Gui::GuiManager>().OpenWindow(dialog.WindowName(), Gui::WindowArgs(dialog));
    player.Wait(0.5f);
}

TEST(QuestScreens, ADialogShowsWhatItHasAndOnlyAnAnswerClosesIt) {
    TestPlayer player;
    StartCampaign(player);
    std::vector<int> answers;
    const auto listening =
        player.Get<QuestEventSignal>().Subscribe([&](const auto& event) { answers.push_back(event.Answer); });

    auto dialog = FullDialog(player, 3);
    Open(player, dialog);
    player.Click("Item");
    EXPECT_TRUE(player.Find(dialog.Loot.Items.back().Type.Name()));
    EXPECT_TRUE(player.Find("ThreatText"));
    EXPECT_TRUE(player.Find("500"));
    EXPECT_FALSE(player.Find("UnknownAvatar"));
    player.Look("QuestDialog");
    player.Press(SDL_SCANCODE_ESCAPE);
    player.Click("Answer 1");
    EXPECT_THAT(answers, testing::ElementsAre(1));
    EXPECT_FALSE(player.Find("Answer 1"));

    dialog.Loot = {};
    dialog.EnemyData = {};
    dialog.CharacterAvatar = {};
    dialog.RequiredView = RequiredViewMode::StarSystem;
    Open(player, dialog);
    EXPECT_TRUE(player.Find("UnknownAvatar"));
    EXPECT_FALSE(player.Find("ThreatText") || player.Find("Item"));
    player.Look("QuestMiniDialog");
}

TEST(QuestScreens, ALongMessageLeavesTheAnswersOnTheLowestScreen) {
    TestPlayer player(TestPlayer::Displays[2]);
    StartCampaign(player);
    auto dialog = FullDialog(player, 6);
    for (int i = 0; i < 5; ++i) dialog.Message += dialog.Message;
    dialog.Actions[1].Text = dialog.Message.substr(0, 300);
    dialog.Actions[1].Requirements.Describe = [](auto&) {
        return "500x Credits, 20x Fuel, 3x Sealed crate, 1x Harbour master's permit, 12x Stars, 40x Tokens";
    };
    Open(player, dialog);
    player.Look("QuestDialogLong");
    for (int i = 0; i < 3; ++i) player.Press(SDL_SCANCODE_DOWN);
    player.Click("Answer 2");
    EXPECT_FALSE(player.Find("Answer 2"));
}

TEST(QuestScreens, ATraderWhoIsVisitedAgainHasAllHisGoods) {
    TestPlayer player;
    InstallMod("trader", {{"trader.json", R"({"ItemType": 15, "Id": 900, "Name": "A trader", "Nodes": [
        {"Id": 1, "Type": 10, "Message": "Fuel?", "Actions": [{"TargetNode": 2, "ButtonText": "How much?"}]},
        {"Id": 2, "Type": 37, "DefaultTransition": 1, "Loot": 900}]})"},
                          {"fuel.json", R"({"ItemType": 16, "Id": 900,
        "Loot": {"Type": 2, "MinAmount": 20, "MaxAmount": 20}})"}});
    ChooseMod("trader");
    StartCampaign(player);
    player.Get<Player::PlayerResources>().SetMoney(1'000'000);
    player.Get<Player::PlayerResources>().SetFuel(0);
    player.Get<QuestManager>().StartQuest(player.Get<Database>().Find<QuestModel>(900));
    player.Wait(1);
    player.Click("How much?");
    player.Click("Select");
    player.Click("Trade");
    EXPECT_TRUE(player.Find("×19"));
    player.Press(SDL_SCANCODE_ESCAPE);
    player.Click("How much?");
    EXPECT_TRUE(player.Find("×20"));
}

TEST(QuestScreens, TheLogShowsTheWayAndAsksBeforeAQuestIsAbandoned) {
    TestPlayer player;
    InstallMod("errand", {{"errand.json", R"({"ItemType": 15, "Id": 900, "Name": "An errand", "Nodes": [
        {"Id": 1, "Type": 17, "Transitions": [{"TargetNode": 2, "Requirement": {"Type": 7, "MinValue": 3}}]},
        {"Id": 2, "Type": 40}]})"},
                          {"story.json", R"({"ItemType": 15, "Id": 901, "Name": "A story", "QuestType": 2,
        "Nodes": [{"Id": 1, "Type": 1}]})"}});
    ChooseMod("errand");
    StartCampaign(player);
    auto& quests = player.Get<QuestManager>();
    int focus = 0;
    const auto listening =
        player.Get<Services::MessengerContext>().AddListener<Services::EventType::FocusedPositionChanged>(
            Services::GameScene::StarMap, [&](int star) { focus = star; });
    player.Get<Player::MotherShip>().SetViewMode(Player::ViewMode::StarMap);
    player.Wait(1);
    player.Click("ShowQuestLog");
    player.Look("QuestLogEmpty");

    quests.StartQuest(player.Get<Database>().Find<QuestModel>(901));
    quests.StartQuest(player.Get<Database>().Find<QuestModel>(900));
    const auto errand = quests.Quests().back();
    player.Wait(0.5f);
    EXPECT_TRUE(player.Find("$Quest_ComingSoon"));
    EXPECT_FALSE(player.Find("EmptyText"));
    for (const char* language : TestPlayer::Languages) {
        player.SetLanguage(language);
        player.Proofread("QuestLog");
    }
    player.SetLanguage("English");

    EXPECT_FALSE(player.Find("Focus")) << "only the chosen quest is open";
    player.Click("An errand");
    player.Look("QuestLogErrand");
    player.Click("Focus");
    EXPECT_EQ(focus, errand->Beacons().at(0));
    player.Click("Abandon");
    player.Click("$No");
    EXPECT_TRUE(player.Find("An errand"));
    player.Click("Abandon");
    player.Click("$Yes");
    EXPECT_FALSE(player.Find("An errand"));
    EXPECT_FALSE(player.Find("Abandon")) << "A story can't be given up";
    player.Click("ShowCargoHold");
    player.Click("Back");
    EXPECT_TRUE(player.Find("A story")) << "the map and its menu stay in use";
    player.Click("CloseLog");
    EXPECT_EQ(focus, NoStar);
    EXPECT_TRUE(player.Find("StarName")) << "the star's panel is back, though other windows were open meanwhile";
    for (const char* button : {"Planet", "ShowQuestLog", "CloseLog"}) player.Click(button);
    EXPECT_TRUE(player.Find("ClosePanel")) << "and so is a planet's";
}

TEST(QuestScreens, TheMapPointsToAQuestsStarAndSaysHowManyFlightsAwayItIs) {
    TestPlayer player;
    InstallMod("errand", {{"errand.json", R"({"ItemType": 15, "Id": 900, "Name": "An errand", "Nodes": [
        {"Id": 1, "Type": 17, "Transitions": [{"TargetNode": 2, "Requirement": {"Type": 7, "MinValue": 14}}]},
        {"Id": 2, "Type": 40}]})"}});
    ChooseMod("errand");
    StartCampaign(player);
    player.Get<Player::MotherShip>().SetViewMode(Player::ViewMode::StarMap);
    player.Get<QuestManager>().StartQuest(player.Get<Database>().Find<QuestModel>(900));
    player.Wait(2);
    ASSERT_TRUE(player.Find("QuestPanels"));
    EXPECT_EQ(player.Find("QuestPanels")->Children().size(), 1);
    player.Look("MapQuestArrow");

    player.Click("ShowQuestLog");
    player.Click("Focus");
    player.Wait(2);
    auto& scene = *player.Get<Services::SceneManager>().Find(Services::GameScene::StarMap);
    const auto place = scene.Get<Galaxy::GalaxyMap>().View().ScreenCenter();
    player.SendMotion(place);
    player.SendMouse(true, place);
    player.Frames(1);
    player.SendMouse(false, place);
    player.Wait(0.2f);
    player.Look("MapTooFar");
    EXPECT_GT(scene.Get<Galaxy::ShipRange>().Opacity(), 0.9f);
}

} // namespace
