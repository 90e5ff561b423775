#include "engine/controls/interactive/Slider.h"
#include "engine/input/Input.h"
#include "gui/keys/KeyNavigator.h"
#include "gui/windows/GuiManager.h"
#include "main/battle/Flight.h"
#include "main/Campaign.h"
#include "main/VirtualPad.h"
#include "services/scenes/Messenger.h"
#include "session/SessionData.h"
#include "world/galaxy/stars/StarObjects.h"
#include "world/player/MotherShip.h"
#include "world/quests/QuestManager.h"
#include "world/starmap/MapSignals.h"
#include "world/states/CampaignSignals.h"

#include <optional>

using Game::StateType;

namespace {

struct GamepadTest : testing::Test, Flight {
    const std::optional<Common::Rect>& Mark() { return Get<Gui::KeyNavigator>().Mark(); }
    bool IsMarked(std::string_view nameOrText) { return Mark() && Mark()->Contains(PlaceOf(nameOrText)); }
    void Plug() {
        Pad.emplace();
        Frames(2); // The game takes note of it.
    }
    void Press(SDL_GameControllerButton button) {
        Pad->Hold(button, true);
        Frames(3);
        Pad->Hold(button, false);
        Wait(0.4f);
    }
    void PressTwice(SDL_GameControllerButton button) {
        for (const bool isDown : {true, false, true, false}) {
            Pad->Hold(button, isDown);
            Frames(3);
        }
        Wait(0.5f);
    }

    std::optional<VirtualPad> Pad;
};

TEST_F(GamepadTest, TheMarkGoesToTheNearestButtonWhenItsOwnGoesAndADoubtfulQuestionOpensWithNo) {
    Start();
    Plug();
    for (int i = 0; i < 10 && !IsMarked("Settings"); ++i) Press(SDL_CONTROLLER_BUTTON_DPAD_DOWN);
    const auto place = PlaceOf("Settings");
    const auto isNear = [&] { return Mark() && (Mark()->Center() - place).Length() < 120; };
    Find("Settings")->SetActive(false);
    Frames(2);
    EXPECT_TRUE(isNear());

    Get<Gui::GuiManager>().ShowConfirmationDialog("Remove everything?", [] { FAIL(); });
    Wait(0.5f);
    EXPECT_TRUE(IsMarked("$No"));
    Press(SDL_CONTROLLER_BUTTON_A);
    EXPECT_EQ(Find("$No"), nullptr);
    EXPECT_TRUE(isNear()) << "The mark comes back from the dialog";
}

TEST_F(GamepadTest, ADoubtfulQuestionOpensWithNoHoweverItWasLeft) {
    Start();
    Plug();
    for (int round = 0; round < 2; ++round) {
        Get<Gui::GuiManager>().ShowConfirmationDialog("Remove everything?", [] { FAIL(); });
        Wait(0.5f);
        Press(SDL_CONTROLLER_BUTTON_DPAD_DOWN);
        EXPECT_TRUE(IsMarked("$No"));
        Press(SDL_CONTROLLER_BUTTON_DPAD_LEFT);
        Press(SDL_CONTROLLER_BUTTON_B);
    }
}

TEST_F(GamepadTest, HalfOfADoublePressNeitherAnswersADialogThatHasJustOpenedNorPressesWhatLiesBeneath) {
    Start();
    Plug();
    Get<Gui::GuiManager>().ShowConfirmationDialog("Remove everything?", [] { FAIL(); });
    Press(SDL_CONTROLLER_BUTTON_A);
    EXPECT_NE(Find("$No"), nullptr);
    Wait(0.5f);
    PressTwice(SDL_CONTROLLER_BUTTON_A);
    EXPECT_EQ(Find("$No"), nullptr);
    EXPECT_EQ(StateOf(*this), StateType::MainMenu) << "not a new game";
}

TEST_F(GamepadTest, QuickThumbsAnswerADialogAtOnce) {
    Start();
    Plug();
    Press(SDL_CONTROLLER_BUTTON_DPAD_DOWN);
    bool isConfirmed = false;
    Get<Gui::GuiManager>().ShowConfirmationDialog("Remove everything?", [&] { isConfirmed = true; });
    for (const auto button : {SDL_CONTROLLER_BUTTON_DPAD_LEFT, SDL_CONTROLLER_BUTTON_A})
        for (const bool isDown : {true, false}) {
            Pad->Hold(button, isDown);
            Frames(3);
        }
    EXPECT_TRUE(isConfirmed);
}

TEST_F(GamepadTest, ADialogThatOpensUnderThePointerTakesTheMark) {
    Start();
    Plug();
    Pad->Push(SDL_CONTROLLER_AXIS_RIGHTX, 1);
    Frames(5);
    Pad->Push(SDL_CONTROLLER_AXIS_RIGHTX, 0);
    Frames(2);
    ASSERT_TRUE(Get<Engine::Input>().HasOwnPointer());
    Get<Gui::GuiManager>().ShowConfirmationDialog("Remove everything?", [] { FAIL(); });
    Wait(0.5f);
    EXPECT_TRUE(IsMarked("$No"));
}

TEST_F(GamepadTest, TheMarkStaysWhenItsWindowReportsLateThatItHasOpened) {
    Start();
    Click("Settings");
    Plug();
    Press(SDL_CONTROLLER_BUTTON_DPAD_DOWN);
    ASSERT_TRUE(Mark());
    Get<Gui::WindowOpenedSignal>().Fire("Settings");
    Frames(1);
    EXPECT_TRUE(Mark());
}

TEST_F(GamepadTest, AHeldButtonAndTheRightStickCarryWhatIsMarked) {
    Start();
    Click("Settings");
    Plug();
    for (int i = 0; i < 20 && !IsMarked("MusicVolume"); ++i)
        Press(i % 5 == 0 ? SDL_CONTROLLER_BUTTON_DPAD_RIGHT : SDL_CONTROLLER_BUTTON_DPAD_DOWN);
    Pad->Hold(SDL_CONTROLLER_BUTTON_A, true);
    Frames(3);
    Pad->Push(SDL_CONTROLLER_AXIS_RIGHTX, 1);
    Wait(1);
    Pad->Push(SDL_CONTROLLER_AXIS_RIGHTX, 0);
    Pad->Hold(SDL_CONTROLLER_BUTTON_A, false);
    Frames(2);
    EXPECT_EQ(dynamic_cast<Engine::Slider&>(*Find("MusicVolume")).Value(), 1);
}

TEST_F(GamepadTest, AHeldStickMovesTheMarkOnAndTheSkillTreeFollows) {
    StartCampaign(*this);
    Get<Game::OpenSkillTreeSignal>().Fire();
    WaitFor(*this, StateType::SkillTree);
    Plug();
    Press(SDL_CONTROLLER_BUTTON_DPAD_RIGHT);
    const auto root = PlaceOf("Skill1");
    Pad->Push(SDL_CONTROLLER_AXIS_LEFTX, 1);
    Wait(4);
    ASSERT_TRUE(Mark());
    EXPECT_TRUE((Common::Rect{0, 0, 1600, 900}.Contains(Mark()->Center())));
    EXPECT_GT((PlaceOf("Skill1") - root).Length(), 100) << "The tree has moved";
}

TEST_F(GamepadTest, HalfOfADoublePressLeavesAloneWhatTakesAButtonsPlace) {
    StartCampaign(*this);
    Get<Services::MessengerContext>().Broadcast<Services::EventType::ArrivedToObject>(Galaxy::StarObjectType::Arena);
    Wait(0.5f);
    Plug();
    Press(SDL_CONTROLLER_BUTTON_DPAD_DOWN);
    ASSERT_TRUE(IsMarked("FindOpponent"));
    PressTwice(SDL_CONTROLLER_BUTTON_A);
    EXPECT_TRUE(IsMarked("Fight"));
}

TEST_F(GamepadTest, TheMarkFollowsFromAStarbaseToItsMarketAndBackAndBeginsAnewInAnotherScene) {
    StartCampaign(*this);
    JumpTo(*this, 0);
    Plug();
    for (int i = 0; i < 10 && !IsMarked("Object"); ++i)
        Press(i % 2 == 0 ? SDL_CONTROLLER_BUTTON_DPAD_UP : SDL_CONTROLLER_BUTTON_DPAD_RIGHT);
    Press(SDL_CONTROLLER_BUTTON_A);
    Wait(0.5f);
    EXPECT_TRUE(IsMarked("Shop"));
    Press(SDL_CONTROLLER_BUTTON_B);
    EXPECT_TRUE(IsMarked("Object"));

    Get<Game::OpenSkillTreeSignal>().Fire();
    WaitFor(*this, StateType::SkillTree);
    Wait(0.5f);
    EXPECT_TRUE(IsMarked("Skill1"));
}

// A stranger is offered no more there, so only the capture of the base stands beside its mission.
TEST_F(GamepadTest, ASteadyThumbTakesAMissionAndStartsNoWar) {
    constexpr int Base = 280;
    StartCampaign(*this);
    JumpTo(*this, Base);
    Plug();
    for (int i = 0; i < 12; ++i) Press(SDL_CONTROLLER_BUTTON_A);
    EXPECT_EQ(Get<Quests::QuestManager>().Quests().size(), 1);
    EXPECT_EQ(Get<Session::SessionData>()->Quests.GetFactionRelations(Base), 0);
}

TEST_F(GamepadTest, TheMarkGoesIntoAPlanetsPanelAndReturnsToItsRow) {
    StartCampaign(*this);
    Get<Player::MotherShip>().SetViewMode(Player::ViewMode::StarMap);
    Wait(1);
    Plug();
    const auto isAtFirstPlanet = [this] {
        return Mark() && Mark()->Contains(Find("Planets")->Children().front()->ScreenArea().Center());
    };
    for (int i = 0; i < 5 && !isAtFirstPlanet(); ++i) Press(SDL_CONTROLLER_BUTTON_DPAD_UP);
    PressTwice(SDL_CONTROLLER_BUTTON_A);
    EXPECT_TRUE(IsMarked("Explore")) << "The other half of a double press does not land";
    Press(SDL_CONTROLLER_BUTTON_DPAD_UP);
    Press(SDL_CONTROLLER_BUTTON_B);
    EXPECT_TRUE(isAtFirstPlanet());
}

TEST_F(GamepadTest, APressThatLeadsIntoASystemDoesNotLeadOutAgain) {
    StartCampaign(*this);
    auto& ship = Get<Player::MotherShip>();
    ship.SetViewMode(Player::ViewMode::StarMap);
    Wait(1);
    Plug();
    for (int i = 0; i < 2; ++i) {
        Press(SDL_CONTROLLER_BUTTON_A);
        Wait(2);
        EXPECT_EQ(ship.ViewMode(), Player::ViewMode::StarSystem);
    }
}

TEST_F(GamepadTest, AButtonPressesWhatItWentDownOnAlthoughTheMarkMovesOn) {
    Start();
    Plug();
    for (int i = 0; i < 5 && !IsMarked("QuickBattle"); ++i) Press(SDL_CONTROLLER_BUTTON_DPAD_DOWN);
    Pad->Hold(SDL_CONTROLLER_BUTTON_A, true);
    Frames(3);
    Press(SDL_CONTROLLER_BUTTON_DPAD_DOWN);
    Pad->Hold(SDL_CONTROLLER_BUTTON_A, false);
    Wait(0.5f);
    EXPECT_NE(Find("$DifficultyEasy"), nullptr);
}

TEST_F(GamepadTest, TheMarkGoesIntoTheQuestsAndBack) {
    StartCampaign(*this);
    Get<Player::MotherShip>().SetViewMode(Player::ViewMode::StarMap);
    Wait(1);
    Plug();
    for (int i = 0; i < 5 && !IsMarked("ShowQuestLog"); ++i) Press(SDL_CONTROLLER_BUTTON_DPAD_LEFT);
    Press(SDL_CONTROLLER_BUTTON_A);
    EXPECT_TRUE(IsMarked("CloseLog"));
    Press(SDL_CONTROLLER_BUTTON_B);
    EXPECT_TRUE(IsMarked("ShowQuestLog"));
}

TEST_F(GamepadTest, ItLeavesATextField) {
    StartCampaign(*this);
    Plug();
    Click("Bookmark");
    ASSERT_NE(Get<Gui::Interface>().Controls().Focus(), nullptr);
    Press(SDL_CONTROLLER_BUTTON_B);
    EXPECT_EQ(Get<Gui::Interface>().Controls().Focus(), nullptr);
    Press(SDL_CONTROLLER_BUTTON_DPAD_DOWN);
    EXPECT_TRUE(Mark());
}

TEST_F(GamepadTest, TheTriggersZoomTheMapAndReachTheGalaxyAndBack) {
    StartCampaign(*this);
    auto& ship = Get<Player::MotherShip>();
    ship.SetViewMode(Player::ViewMode::StarMap);
    Wait(1);
    Plug();
    Press(SDL_CONTROLLER_BUTTON_DPAD_RIGHT);
    const auto pull = [&](SDL_GameControllerAxis trigger) {
        Pad->Push(trigger, 1);
        Wait(2);
        Pad->Push(trigger, 0);
        Wait(1);
    };
    pull(SDL_CONTROLLER_AXIS_TRIGGERLEFT);
    EXPECT_TRUE(Mark()) << "A wheel points at nothing";
    EXPECT_EQ(ship.ViewMode(), Player::ViewMode::GalaxyMap);
    pull(SDL_CONTROLLER_AXIS_TRIGGERRIGHT);
    EXPECT_EQ(ship.ViewMode(), Player::ViewMode::StarMap);
}

TEST_F(GamepadTest, AnUnpluggedOneOpensThePauseMenu) {
    Start();
    Click("QuickBattle");
    Click("$DifficultyEasy");
    ASSERT_TRUE(WaitUntilShown("Launch"));
    Click("Launch");
    Plug();
    Press(SDL_CONTROLLER_BUTTON_A);
    Pad.reset();
    Wait(0.5f);
    EXPECT_NE(Find("Resume"), nullptr);
}

} // namespace
