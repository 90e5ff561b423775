#include "main/Campaign.h"
#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/records/Quests.h"
#include "gui/windows/GuiManager.h"
#include "main/TestMod.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "session/StarLayout.h"
#include "world/battle/model/CombatModel.h"
#include "world/galaxy/regions/Region.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"
#include "world/quests/QuestManager.h"
#include "world/starmap/GalaxyMap.h"
#include "world/starmap/MapSignals.h"
#include "world/starmap/MapUnits.h"
#include "world/states/CampaignSignals.h"
#include "world/states/GameStates.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <tuple>

using Game::StateType;
using Player::ViewMode;
using Session::Occupant;
using Session::StarLayout::PositionToId;

namespace {

class CampaignTest : public testing::Test, protected TestPlayer {
protected:
    StateType State() { return StateOf(*this); }
    Session::SessionData& Saved() { return Get<Session::SessionData>(); }
    Player::MotherShip& Ship() { return Get<Player::MotherShip>(); }
    Player::PlayerResources& Resources() { return Get<Player::PlayerResources>(); }

    void TapStar(int starId) {
        const auto& map = Get<Services::SceneManager>().Find(Services::GameScene::StarMap)->Get<Galaxy::GalaxyMap>();
        const auto point = map.View().ToScreen(PositionOnMap(Get<Galaxy::StarMap>().GetStarById(starId)));
        SendMotion(point);
        SendMouse(true, point);
        Frames(1);
        SendMouse(false, point);
        Frames(2);
    }

    void Answer(const std::string& key) {
        WaitFor(*this, StateType::Quest);
        Wait(0.5f);
        Click(Get<Services::Localization>().GetString(key));
    }

    // The campaign runs with a mod whose one quest has these nodes.
    void StartCampaignWithQuest(const std::string& nodes) {
        InstallMod("tale", {{"quest.json", R"({"ItemType": 15, "Id": 900, "Nodes": [)" + nodes + "]}"}});
        ChooseMod("tale");
        StartCampaign(*this);
    }
    void StartTheQuest() {
        Get<Quests::QuestManager>().StartQuest(Get<GameDatabase::Database>().Find<GameDatabase::QuestModel>(900));
        Frames(2);
    }
};

TEST_F(CampaignTest, ANewGameHasFuelAndAFleetAndEscapeLeadsOutStepByStep) {
    StartCampaign(*this);
    EXPECT_EQ(Resources().Fuel(), 100);
    EXPECT_THAT(Get<Player::PlayerFleet>().GetAllHangarShips(), testing::Not(testing::IsEmpty()));
    EXPECT_NE(Get<Player::PlayerFleet>().ExplorationShip(), nullptr);

    Ship().SetViewMode(ViewMode::StarSystem);
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(Ship().ViewMode(), ViewMode::StarMap);
    EXPECT_EQ(State(), StateType::StarMap);
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(State(), StateType::MainMenu);

    EXPECT_EQ(Find("StartGame"), nullptr);
    const auto ships = Get<Player::PlayerFleet>().GetAllHangarShips();
    Click("ContinueGame");
    EXPECT_EQ(State(), StateType::StarMap);
    EXPECT_EQ(Get<Player::PlayerFleet>().GetAllHangarShips(), ships) << "no second starting fleet";
}

TEST_F(CampaignTest, AfterARestartTheFirstTalkStillNamesAButtonThatIsThere) {
    Start();
    Click("StartGame");
    Answer("$Quest_first_light_1_a");
    Quit();
    Start();
    Click("ContinueGame");
    WaitFor(*this, StateType::Quest);
    EXPECT_NE(Find("$Quest_first_light_14"), nullptr); // "Press 'Star map'"
    EXPECT_NE(Find("$MapStarMap"), nullptr);
}

TEST_F(CampaignTest, FromANewGameToTheFirstVictoryAndOnAfterARestart) {
    Start();
    Look("MainMenuNewGame");
    Click("StartGame");
    Wait(0.5f);
    Look("CampaignFirstQuest");
    Answer("$Quest_first_light_1_a");
    Answer("$Quest_first_light_14_a");
    Answer("$Answer_course");
    Click("GalaxyView");
    Wait(2);

    // The quest's star is two steps away, and both stars on the way are guarded.
    int star = 1;
    while (star < 100 && !Get<Quests::QuestManager>().IsQuestObjective(star)) ++star;
    const int halfway = std::ranges::min(Session::StarLayout::GetAdjacentStars(0, 1), {},
                                         [&](int id) { return Get<Galaxy::StarMap>().Distance(id, star); });
    for (const int next : {halfway, star}) {
        Wait(1);
        TapStar(next);
        ASSERT_EQ(State(), StateType::Travel);
        const auto money = Resources().Money();
        Answer("$Answer_fight");
        WinBattle(*this);
        EXPECT_EQ(Ship().Position(), next);
        EXPECT_GT(Resources().Money(), money);
    }
    EXPECT_EQ(Resources().Fuel(), 98);

    // The victory has secured the star, and there the first quest goes on. The player leaves in the middle of its talk.
    WaitFor(*this, StateType::Quest);
    Wait(0.5f);
    EXPECT_EQ(Saved()->StarMap.GetEnemy(star), Occupant::Empty);
    const auto progress = [this] {
        std::vector<std::int64_t> experience;
        for (const auto& ship : Get<Player::PlayerFleet>().GetAllHangarShips())
            experience.push_back(ship->Experience());
        return std::tuple(Ship().Position(), Resources().Money(), Resources().Fuel(), experience,
                          Saved()->StarMap.GetEnemy(Ship().Position()), Saved()->Quests.GetActiveQuests());
    };
    const auto before = progress();
    Quit();

    Start();
    Look("MainMenuContinue");
    Click("ContinueGame");
    EXPECT_EQ(progress(), before);
    Answer("$Quest_first_light_4_b");
    Answer("$Quest_first_light_9_a");
    Answer("$Answer_course");
    JumpTo(*this, 0);
    EXPECT_TRUE(Saved()->Quests.HasBeenCompleted(2));
}

TEST_F(CampaignTest, OnlyShortFlightsStartUnaskedAndOnlyTheShortestWithoutFuel) {
    StartCampaign(*this);
    const struct {
        int Needed, Held;
        ViewMode View;
        bool Asks, Flies;
    } cases[] = {{1, 0, ViewMode::StarMap, false, true},
                 {1, 9, ViewMode::GalaxyMap, true, true},
                 {2, 2, ViewMode::StarMap, false, true},
                 {2, 1, ViewMode::StarMap, true, false},
                 {3, 9, ViewMode::StarMap, true, true}};
    for (const auto& [needed, held, view, asks, flies] : cases) {
        SCOPED_TRACE(std::to_string(needed) + " of " + std::to_string(held));
        int star = 1;
        while (Ship().CalculateRequiredFuel(0, star) != needed) ++star;
        Saved()->StarMap.SetEnemy(star, Occupant::Empty);
        Ship().SetPosition(0);
        Ship().SetViewMode(view);
        Resources().SetFuel(held);

        Get<Game::StartTravelSignal>().Fire(star);
        EXPECT_EQ(State(), asks ? StateType::Dialog : StateType::Travel);
        if (asks) Get<Gui::GuiManager>().FindWindow("FlightConfirmationDialog")->Close(Gui::WindowExitCode::Ok);
        if (flies) Get<Game::StartTravelSignal>().Fire(PositionToId(0, -2)); // A ship under way takes no orders.
        EXPECT_EQ(Resources().Fuel(), held) << "Whoever ends the game now is back at his star";
        WaitFor(*this, StateType::StarMap);
        EXPECT_EQ(Ship().Position(), flies ? star : 0);
        EXPECT_EQ(Resources().Fuel(), flies ? std::max(held - needed, 0) : held);
        EXPECT_TRUE(Get<Gui::GuiManager>().AutoWindowsAllowed());
    }
}

TEST_F(CampaignTest, WhoLeavesAGuardianAloneRetreatsForFreeToTheNearestSafeStar) {
    StartCampaign(*this);
    const int safe = PositionToId(-1, 0), guarded = PositionToId(-2, 0);
    Saved()->StarMap.SetEnemy(safe, Occupant::Empty);
    Saved()->StarMap.SetVisited(safe);
    Ship().SetPosition(guarded);

    Answer("$Answer_leave");
    WaitFor(*this, StateType::StarMap);
    Wait(1);
    EXPECT_EQ(State(), StateType::StarMap);
    EXPECT_EQ(Ship().Position(), safe);
    EXPECT_EQ(Ship().ViewMode(), ViewMode::StarMap);
    EXPECT_EQ(Resources().Fuel(), 100);
}

TEST_F(CampaignTest, AFlightHomeIsShortFromAnywhere) {
    StartCampaign(*this);
    const int farAway = PositionToId(-60, 0);
    Saved()->StarMap.SetEnemy(farAway, Occupant::Empty);
    Ship().SetPosition(farAway);
    Get<Game::RetreatSignal>().Fire();
    EXPECT_EQ(State(), StateType::Travel);
    Wait(10.1f);
    EXPECT_EQ(State(), StateType::StarMap);
    EXPECT_EQ(Ship().Position(), 0);

    const int neighbour = PositionToId(1, 0);
    Saved()->StarMap.SetEnemy(neighbour, Occupant::Empty);
    Saved()->Wormholes.SetTarget(neighbour, PositionToId(0, 70));
    Ship().SetPosition(neighbour);
    Get<Game::RetreatSignal>().Fire();
    Wait(10.1f);
    EXPECT_EQ(Ship().Position(), 0) << "It has not come through the wormhole that is there";

    // Whoever has come through a wormhole goes back there, even if a restart has wiped out the last position.
    const int entrance = PositionToId(0, 60);
    Saved()->Wormholes.SetTarget(entrance, farAway);
    Ship().SetPosition(farAway);
    Get<Game::RetreatSignal>().Fire();
    Wait(10.1f);
    EXPECT_EQ(Ship().Position(), entrance);
}

TEST_F(CampaignTest, WhoLosesToAGuardianRetreatsAndIsNotAttackedAgain) {
    StartCampaign(*this);
    Ship().SetPosition(PositionToId(-1, 0));
    Wait(1);
    EXPECT_NE(Find("ThreatText"), nullptr) << "Guardians show their strength before the fight";
    Look("Guardian");
    Answer("$Answer_fight");
    WaitFor(*this, StateType::Combat);
    auto& battle = *Get<Services::SceneManager>().Find(Services::GameScene::Combat);
    battle.Get<Game::CombatModel>().PlayerFleet.DestroyAllShips();
    WaitFor(*this, StateType::CombatReward);
    Wait(0.5f);
    Click("CloseReward");

    WaitFor(*this, StateType::Travel);
    EXPECT_EQ(Find("ShowFleet"), nullptr) << "The map has just been loaded, and its buttons wait for the arrival";
    WaitFor(*this, StateType::StarMap);
    EXPECT_NE(Find("ShowFleet"), nullptr);
    EXPECT_EQ(Ship().Position(), 0);
    EXPECT_THAT(Get<Quests::QuestManager>().Quests(), testing::IsEmpty());
}

TEST_F(CampaignTest, GuardiansWaitUntilAQuestHasTakenAllItsSteps) {
    StartCampaignWithQuest(R"(
        {"Id": 1, "Type": 10, "Message": "Halt", "Actions": [{"TargetNode": 2, "ButtonText": "Pay"}]},
        {"Id": 2, "Type": 55, "DefaultTransition": 3, "Character": 2, "Value": 15},
        {"Id": 3, "Type": 55, "DefaultTransition": 4, "Character": 2, "Value": -5},
        {"Id": 4, "Type": 26, "DefaultTransition": 5}, {"Id": 5, "Type": 40})");
    JumpTo(*this, 1);
    Saved()->StarMap.SetEnemy(1, Occupant::Aggressive);
    StartTheQuest();
    Answer("Pay");
    Wait(1);
    EXPECT_EQ(State(), StateType::StarMap);
    EXPECT_EQ(Saved()->StarMap.GetEnemy(1), Occupant::Passive);
    EXPECT_EQ(Saved()->Quests.GetCharacterRelations(2), 10);
}

TEST_F(CampaignTest, AQuestWinsAtOnceWhereNobodyIsLeftToFight) {
    StartCampaignWithQuest(R"(
        {"Id": 1, "Type": 21, "DefaultTransition": 2, "FailureTransition": 4},
        {"Id": 2, "Type": 22, "DefaultTransition": 3, "FailureTransition": 4},
        {"Id": 3, "Type": 40}, {"Id": 4, "Type": 41})");
    StartTheQuest();
    Wait(0.5f);
    EXPECT_EQ(State(), StateType::StarMap);
    EXPECT_TRUE(Saved()->Quests.HasBeenCompleted(900));
}

TEST_F(CampaignTest, AQuestWaitsUntilAnotherDialogIsAnswered) {
    StartCampaignWithQuest(R"(
        {"Id": 1, "Type": 10, "Message": "Halt", "Actions": [{"TargetNode": 2, "ButtonText": "Pay"}]},
        {"Id": 2, "Type": 40})");
    Get<Gui::GuiManager>().ShowConfirmationDialog("Sure?", [] {});
    int changes = 0;
    const auto listener = Get<Game::GameStateChangedSignal>().Subscribe([&](StateType) { ++changes; });
    StartTheQuest();
    Wait(1);
    EXPECT_EQ(changes, 0);

    Click("$No");
    Answer("Pay");
    EXPECT_TRUE(Saved()->Quests.HasBeenCompleted(900));
}

TEST_F(CampaignTest, TheShipEditorLeadsBackToTheFleetOnce) {
    StartCampaign(*this);
    const auto showsFleet = [this] { return Get<Gui::GuiManager>().FindWindow("ShipsPanel")->IsVisible(); };
    Get<Game::OpenShipEditorSignal>().Fire(Get<Player::PlayerFleet>().GetAllHangarShips().at(0));
    WaitFor(*this, StateType::ShipEditor);
    Wait(0.5f);
    for (int presses = 0; presses < 3 && State() == StateType::ShipEditor; ++presses) Press(SDL_SCANCODE_ESCAPE);
    ASSERT_EQ(State(), StateType::StarMap);
    EXPECT_TRUE(showsFleet());

    Press(SDL_SCANCODE_ESCAPE);
    Get<Game::RetreatSignal>().Fire();
    WaitFor(*this, StateType::StarMap);
    EXPECT_FALSE(showsFleet());
}

} // namespace
