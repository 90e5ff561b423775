#include "database/Database.h"
#include "gui/windows/GuiManager.h"
#include "main/TestMod.h"
#include "main/TestPlayer.h"
#include "services/GameSettings.h"
#include "services/Notices.h"
#include "services/saves/CloudStorage.h"
#include "services/saves/SaveStorage.h"
#include "services/scenes/SceneManager.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "support/ExpectedErrors.h"
#include "support/FullDisk.h"
#include "world/game/saves/GameDataManager.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"

#include <gmock/gmock.h>
#include <SDL_events.h>

#include <fstream>
#include <future>
#include <limits>
#include <sys/stat.h>

using testing::HasSubstr;

namespace {

class SavingTest : public testing::Test, protected TestPlayer {
protected:
    Session::SessionData& Game() { return Get<Session::SessionData>(); }
    Game::GameDataManager& Manager() { return Get<Game::GameDataManager>(); }
    std::string SaveFile() {
        Frames(2);
        Get<Services::SaveStorage>().FinishSaving();
        return Engine::ReadFile(Services::DataFolder() / "savegame").value_or("");
    }

    void BeginGame(int money) {
        Game()->Game.SetGameStartTime(Engine::Time::UtcTicks());
        Game()->Resources.SetMoney(money);
    }
    void Send(SDL_Event event) {
        SDL_PushEvent(&event);
        Frames(1);
    }
    void SendFocus(SDL_WindowEventID event) { Send({.window = {.type = SDL_WINDOWEVENT, .event = Uint8(event)}}); }
    void SendLoaded(Services::GameScene scene) { Get<Services::SceneLoadedSignal>().Fire(scene); }
};

TEST_F(SavingTest, TheGameSavesItselfAtTheRightMomentsOnly) {
    Start();
    Get<Services::GameSettings>().RunInBackground = true;
    SendFocus(SDL_WINDOWEVENT_FOCUS_LOST);
    EXPECT_EQ(SaveFile(), "") << "no game has begun";

    BeginGame(0);
    const struct {
        const char* Name;
        bool Saves;
        std::function<void()> Happen;
    } moments[] = {
        {"focus gained", false, [&] { SendFocus(SDL_WINDOWEVENT_FOCUS_GAINED); }},
        {"focus lost", true, [&] { SendFocus(SDL_WINDOWEVENT_FOCUS_LOST); }},
        {"background", true, [&] { Send({.type = SDL_APP_WILLENTERBACKGROUND}); }},
        {"foreground", false, [&] { Send({.type = SDL_APP_DIDENTERFOREGROUND}); }},
        {"a battle", false, [&] { SendLoaded(Services::GameScene::Combat); }},
        {"the star map", true, [&] { SendLoaded(Services::GameScene::StarMap); }},
        {"an arrival", true, [&] { Game()->StarMap.SetPlayerPosition(1); }},
        {"a window opens", true, [&] { Get<Gui::GuiManager>().ShowMessageBox("Sold!"); }},
        {"the window closes", true, [&] { Click("$Ok"); }},
    };
    int money = 0;
    for (const auto& moment : moments) {
        const auto before = SaveFile();
        Game()->Resources.SetMoney(++money);
        moment.Happen();
        EXPECT_EQ(SaveFile() != before, moment.Saves) << moment.Name;
    }

    const auto before = SaveFile();
    Get<Gui::GuiManager>().ShowMessageBox("Nobody wants to buy that.");
    Wait(1);
    Click("$Ok");
    EXPECT_EQ(SaveFile(), before) << "only time has passed";
}

TEST_F(SavingTest, OnAFullDiskThePlayerIsToldOnceAndKeepsHisGame) {
    const ExpectedErrors errors{"Can't write"};
    InstallMod("ice");
    Start();
    BeginGame(1);
    Manager().SaveSession();
    Game()->Resources.SetMoney(2);
    const auto text = [&](const char* key) {
        return Get<Services::Localization>().GetString(key, Services::DataFolder().parent_path().string());
    };
    const auto isTold = [&](const char* key) {
        Get<Services::SaveStorage>().FinishSaving(); // The test's frames are faster than the disk.
        Wait(1);
        if (!Find(text(key))) return false;
        Click("$Ok");
        return true;
    };
    {
        const FullDisk disk;
        SendLoaded(Services::GameScene::StarMap); // in the background
        EXPECT_TRUE(isTold("$GameNotSaved"));
        Manager().SaveSession();
        EXPECT_FALSE(isTold("$GameNotSaved"));

        Manager().LoadMod("ice", false);
        EXPECT_TRUE(isTold("$GameNotReplaced"));
        EXPECT_EQ(Get<GameDatabase::Database>().Id(), "");
        EXPECT_EQ(Manager().ImportProgress(Services::DataFolder() / "savegame"), Services::ImportResult::Cancelled);
        EXPECT_TRUE(isTold("$GameNotReplaced"));
        EXPECT_EQ(Game()->Resources.Money(), 2);
    }
    Quit();
    Start();
    EXPECT_EQ(Game()->Resources.Money(), 2);
}

TEST_F(SavingTest, TheStarMapDoesNotWaitForASlowDisk) {
    Start();
    BeginGame(1);
    const auto file = Services::DataFolder() / "savegame.tmp";
    ASSERT_EQ(mkfifo(file.c_str(), 0600), 0); // Whoever writes into it waits for a reader.
    std::promise<void> goesOn;
    auto isInTime = std::async(std::launch::async, [&] {
        const auto answer = goesOn.get_future().wait_for(std::chrono::seconds(10));
        std::ifstream(file).ignore(std::numeric_limits<std::streamsize>::max());
        return answer == std::future_status::ready;
    });
    SendLoaded(Services::GameScene::StarMap);
    Game()->Resources.SetMoney(2);
    SendLoaded(Services::GameScene::StarMap);
    goesOn.set_value();
    EXPECT_TRUE(isInTime.get());

    for (int save = 0; save < 2; ++save) {
        Get<Services::SaveStorage>().FinishSaving();
        Frames(2);
    }
    EXPECT_TRUE(Get<Services::SaveStorage>().IsSaved(Game())) << "a later tick makes up for it";
}

TEST_F(SavingTest, WhatAModHasLostIsNamedOnceAndComesBackWithIt) {
    const ExpectedErrors errors{"Unknown"};
    const ModFiles records = {{"hull.json", R"({"ItemType": 6, "Id": 9001, "Layout": "1"})"},
                              {"part.json", R"({"ItemType": 1, "Id": 9001, "Layout": "1", "ComponentStatsId": 1})"},
                              {"satellite.json", R"({"ItemType": 7, "Id": 9001, "Layout": "1"})"}};
    InstallMod("ice", records);
    ChooseMod("ice");
    Start();
    BeginGame(1);
    const Session::Model::ShipComponentInfo part{.Id = 9001};
    Game()->Fleet.Ships().Add({.Id = 9001, .Components = {part, part}, .Satellite1 = {.Id = 9001}});
    Game()->Fleet.Ships().Add({.Id = 13, .Components = {part}});
    Game()->Inventory.Satellites.Add(9001, 2);
    Game()->Inventory.Components.Add({.Id = 9001}, 5);
    Quit();

    for (const auto& [name, text] : records) std::filesystem::remove(Services::DataFolder() / "Mods/ice" / name);
    for (const bool isNews : {true, false}) {
        Start();
        const auto text = Get<Services::Localization>().GetString("$OwnedPartsUnknown", "1", "3", "8");
        EXPECT_EQ(Find(text) != nullptr, isNews);
        Get<Player::PlayerFleet>().SetDataChanged(true);
        Get<Player::PlayerInventory>().Components.SetDirty(true);
        Get<Player::PlayerInventory>().Satellites.SetDirty(true);
        Quit();
    }

    InstallMod("ice", records);
    Start();
    EXPECT_EQ(Get<Player::PlayerFleet>().Ships.Count(), 2);
    EXPECT_EQ(Game()->Inventory.Satellites[9001], 3);
    EXPECT_EQ(Game()->Inventory.Components[{.Id = 9001}], 8);
}

TEST_F(SavingTest, ADamagedGameIsKeptAndThePlayerHearsWhatHasBecomeOfIt) {
    const ExpectedErrors errors{"CheckSumm error"};
    const auto file = Services::DataFolder() / "savegame";
    const auto startWithDamage = [&](const std::string& key, const char* kept) {
        Engine::WriteFile(file, "damaged");
        Start();
        const auto path = Services::DataFolder() / kept;
        EXPECT_EQ(Engine::ReadFile(path), "damaged");
        EXPECT_NE(Find(Get<Services::Localization>().GetString(key, path.string())), nullptr) << key;
        Proofread(key.substr(1));
        Click("$Ok");
    };
    startWithDamage("$SavedGameLost", "savegame.err");
    BeginGame(1);
    Quit();

    Start();
    Game()->Resources.SetMoney(2);
    Quit(); // The game with 1 credit is the backup now.
    startWithDamage("$BackupLoaded", "savegame.2.err");
    EXPECT_EQ(Game()->Resources.Money(), 1);

    for (const auto* language : Languages) {
        SetLanguage(language);
        for (const std::string key : {"$GameNotSaved", "$GameNotReplaced", "$GameNotExported", "$NoUserFolder",
                                      "$ArenaRatingDamaged", "$OwnedPartsUnknown"}) {
            Get<Services::Notices>().Tell(key, {Services::DataFolder().string(), "3", "7"});
            Wait(1);
            Proofread(key.substr(1));
            Press(SDL_SCANCODE_ESCAPE);
        }
    }
}

TEST_F(SavingTest, TheBackupKeepsTheOldGameHoweverOftenANewOneIsMade) {
    const ExpectedErrors errors{"CheckSumm error"};
    Start();
    BeginGame(7);
    Manager().SaveSession();
    for (int i = 0; i < 2; ++i) Manager().CreateNewGame();
    Quit();
    Start();
    BeginGame(1);
    Quit();
    Engine::WriteFile(Services::DataFolder() / "savegame", "damaged");
    Start();
    EXPECT_EQ(Game()->Resources.Money(), 7);
}

TEST_F(SavingTest, ASecondProgramSaysThatTheGameIsRunningAndEnds) {
    Start();
    try {
        Main::Program second({.Title = "second"});
        FAIL() << "It would write over the first one's game";
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "The game is already running.");
    }
    Main::Program editor({.Title = "editor"}, {.EditorFolder = Services::DataFolder()}); // It has no game to save.
}

TEST_F(SavingTest, LiveStateReachesEverySave) {
    Start();
    BeginGame(1);
    int live = 20;
    const auto writeBack =
        Get<Session::SessionAboutToSaveSignal>().Subscribe([&] { Game()->Resources.SetMoney(live); });
    Manager().SaveGameToCloud("Copy");
    live = 30;
    Quit();

    Start();
    EXPECT_EQ(Game()->Resources.Money(), 30);
    Manager().LoadGameFromCloud(Get<Services::CloudStorage>().Games().at(0));
    EXPECT_EQ(Game()->Resources.Money(), 20);
    Manager().CreateNewGame();
    Manager().LoadGameFromLocalCopy();
    EXPECT_EQ(Game()->Resources.Money(), 20);
}

TEST_F(SavingTest, SwitchingToAModAndBackKeepsBothGames) {
    InstallMod("ice", {{"English.xml", R"(<resources><string name="Frost">Frost</string></resources>)"}});
    Start();
    BeginGame(100);
    Manager().LoadMod("ice", false);
    EXPECT_EQ(Get<Services::Localization>().GetString("$Frost"), "Frost");
    EXPECT_EQ(Game()->Resources.Money(), 100) << "a mod's folder begins with a copy of the built-in game";
    Game()->Resources.SetMoney(200);

    int loads = 0;
    const auto counter = Get<Session::SessionCreatedSignal>().Subscribe([&] { ++loads; });
    Manager().LoadMod("ICE", false);
    EXPECT_EQ(loads, 0);
    Manager().LoadMod("ICE", true);
    EXPECT_EQ(loads, 1);

    Manager().LoadMod("", false);
    EXPECT_EQ(Game()->Resources.Money(), 100);
    Manager().LoadMod("ice", false);
    Quit();
    Start();
    EXPECT_EQ(Get<GameDatabase::Database>().Id(), "ice");
    EXPECT_EQ(Game()->Resources.Money(), 200);
}

TEST_F(SavingTest, AModThatFailsSaysWhyAndLeavesTheBuiltInGame) {
    const ExpectedErrors errors{"torn.json"};
    InstallMod("ice");
    InstallMod("torn", {{"torn.json", "{"}});
    Start();
    BeginGame(100);
    Manager().LoadMod("ice", false);
    Game()->Resources.SetMoney(200);

    Manager().LoadMod("torn", false);
    EXPECT_THAT(Manager().ModError(), HasSubstr("torn.json"));
    EXPECT_NE(Find("The mod can't be loaded: " + Manager().ModError()), nullptr);
    EXPECT_EQ(Get<GameDatabase::Database>().Id(), "");
    EXPECT_EQ(Game()->Resources.Money(), 100);
    EXPECT_EQ(Get<Services::GameSettings>().ActiveMod.Get(), "ice");

    Manager().LoadMod("ice", false);
    EXPECT_EQ(Game()->Resources.Money(), 200);
    EXPECT_EQ(Manager().ModError(), "");
}

TEST_F(SavingTest, AModThatFailsAtTheStartSaysWhyUntilThePlayerGivesItUp) {
    const ExpectedErrors errors{"torn.json"};
    InstallMod("torn", {{"torn.json", "{"}});
    ChooseMod("torn");
    Start();
    EXPECT_THAT(Manager().ModError(), HasSubstr("torn.json"));
    EXPECT_NE(Find("The mod can't be loaded: " + Manager().ModError()), nullptr);
    EXPECT_EQ(Get<Services::GameSettings>().ActiveMod.Get(), "torn");

    for (const auto* control : {"Settings", "Mods", "No mods"}) Click(control);
    EXPECT_NE(Find("ModError"), nullptr);
    EXPECT_EQ(Get<Services::GameSettings>().ActiveMod.Get(), "");
}

} // namespace
