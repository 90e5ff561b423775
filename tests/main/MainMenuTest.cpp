#include "database/Database.h"
#include "database/records/Settings.h"
#include "main/Campaign.h"
#include "main/TestMod.h"
#include "services/GameSettings.h"
#include "session/SessionData.h"
#include "world/game/time/InternetTimeService.h"
#include "world/player/PlayerResources.h"
#include "world/states/CampaignSignals.h"
#include "world/states/GameStates.h"

#include <gtest/gtest.h>

using Game::StateType;

namespace {

class MainMenuTest : public testing::Test, protected TestPlayer {
protected:
    StateType State() { return StateOf(*this); }
    Common::Money Money() { return Get<Player::PlayerResources>().Money(); }
};

TEST_F(MainMenuTest, TheDailyRewardIsGrantedOnceADay) {
    Start();
    Get<Session::SessionData>()->Game.SetGameStartTime(Engine::Time::UtcTicks() - 2 * Game::TicksPerDay);
    Quit();

    Launch();
    WaitFor(*this, StateType::DailyReward);
    Wait(0.5f);
    const auto money = Money();
    EXPECT_GT(money, 0);
    Click("Select");
    Look("DailyReward");
    Click("Collect");
    Click("Settings");
    EXPECT_EQ(State(), StateType::ModalDialog) << "the menu takes clicks again";
    Quit();

    Start();
    EXPECT_EQ(Money(), money);
    Quit();

    SetDate(2024, 7, 2);
    Launch();
    WaitFor(*this, StateType::DailyReward);
    EXPECT_GT(Money(), money);
}

TEST_F(MainMenuTest, TheDailyRewardWaitsForAnOpenDialog) {
    Start();
    Click("QuickBattle");
    Get<Session::SessionData>()->Game.SetGameStartTime(Engine::Time::UtcTicks() - 2 * Game::TicksPerDay);
    Get<Game::ServerTimeReceivedSignal>().Fire(Get<Game::InternetTimeService>().DateTime());
    Wait(0.5f);
    EXPECT_EQ(Money(), 0);

    Press(SDL_SCANCODE_ESCAPE);
    Wait(0.5f);
    EXPECT_GT(Money(), 0);
    EXPECT_NE(Find("Collect"), nullptr);
}

TEST_F(MainMenuTest, TheAnnouncementComesUntilThePlayerHasHadEnough) {
    Start();
    const auto announce = [this] {
        Get<Game::StateMachine>().LoadState(Get<Game::GameStateFactory>().CreateAnnouncementState());
        Wait(0.5f);
        return State() == StateType::Dialog;
    };
    ASSERT_TRUE(announce());
    EXPECT_EQ(Find("OpenStore"), nullptr) << "the game has no page in a store";
    Click("$Ok");
    EXPECT_EQ(State(), StateType::MainMenu);

    Get<Services::GameSettings>().StorePage = "https://store.example/game";
    ASSERT_TRUE(announce());
    Click("DontAsk");
    Look("Announcement");
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_FALSE(announce());
}

TEST_F(MainMenuTest, AModsAuthorReloadsTheDatabaseAndKeepsTheGame) {
    const auto install = [](const std::string& fuel) {
        InstallMod("draft", {{"skills.json", R"({"ItemType": 107, "BaseFuelCapacity": )" + fuel + "}"}});
    };
    install("150");
    ChooseMod("draft");
    StartCampaign(*this);
    Get<Game::ExitSignal>().Fire();
    Wait(0.5f);
    Look("MainMenuOfAMod");

    install("250");
    Click("ReloadDatabase");
    EXPECT_EQ(Get<GameDatabase::Database>().Settings<GameDatabase::SkillSettings>().BaseFuelCapacity, 250);
    EXPECT_EQ(Get<Player::PlayerResources>().Fuel(), 150);
    EXPECT_NE(Find("ContinueGame"), nullptr);
}

} // namespace
