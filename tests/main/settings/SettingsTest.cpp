#include "database/Database.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/TextField.h"
#include "engine/platform/Compression.h"
#include "engine/platform/FileDialog.h"
#include "gui/keys/KeyNavigator.h"
#include "main/Hands.h"
#include "main/TestMod.h"
#include "main/TestPlayer.h"
#include "services/GameSettings.h"
#include "services/InputActions.h"
#include "services/online/RateGameService.h"
#include "services/saves/CloudStorage.h"
#include "services/saves/Scrambler.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "support/ExpectedErrors.h"
#include "world/states/GameStates.h"
#include "world/states/StateMachine.h"

#include <gmock/gmock.h>

#include <chrono>
#include <thread>

using testing::ElementsAre;

namespace {

class SettingsTest : public testing::Test, protected TestPlayer {
protected:
    Services::GameSettings& Settings() { return Get<Services::GameSettings>(); }
    Session::SessionData& Game() { return Get<Session::SessionData>(); }

    void Open(std::string_view page) {
        Start();
        Game()->Game.SetGameStartTime(Engine::Time::UtcTicks());
        Click("Settings");
        Click(page);
    }

    // Stands in for a program of the desktop.
    void Install(const char* program, const std::string& script) {
        Engine::WriteFile(_files.Path / program, "#!/bin/sh\n" + script);
        std::filesystem::permissions(_files.Path / program, std::filesystem::perms::owner_all);
    }
    void WaitUntil(const std::function<bool()>& isDone) {
        for (int tries = 0; !isDone(); ++tries) {
            ASSERT_LT(tries, 30'000) << "The program of the desktop has not answered";
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
            Frames(1);
        }
    }
    void ClickAndChoose(std::string_view button, const char* file) {
        Install("zenity", "echo '" + (_files.Path / file).string() + "'");
        Click(button);
        WaitUntil([&] { return !Find("$ChooseFile"); });
        Wait(0.5f);
    }

    TemporaryFolder _files;
    Variable _programs{"PATH", _files.Path.string()};
};

TEST_F(SettingsTest, TheCombatPageStoresAtOnce) {
    Open("Combat");
    Click("CameraZoom");
    EXPECT_NEAR(Settings().CameraZoom, 0.5f, 0.01f);
    const std::pair<const char*, Services::Setting<bool>*> toggles[] = {
        {"CenterOnPlayer", &Settings().CenterOnPlayer},
        {"ShowDamage", &Settings().ShowDamage},
        {"EnemyTransmissions", &Settings().ShowEnemyMessages}};
    for (const auto& [toggle, setting] : toggles) {
        const bool before = *setting;
        Click(toggle);
        EXPECT_NE(setting->Get(), before) << toggle;
    }
}

TEST_F(SettingsTest, KeysAreStoredWhenThePageIsLeft) {
    Open("Keys");
    std::vector<std::string> heard;
    const auto keys = Get<Services::KeyBindingsChangedSignal>().Subscribe([&](auto text) { heard.push_back(text); });
    const auto mouse =
        Get<Services::MouseEnabledSignal>().Subscribe([&](bool on) { heard.push_back(on ? "on" : "off"); });

    Click("$KeyTurnLeft");
    Press(SDL_SCANCODE_ESCAPE); // This, a second action and another page each end the wait.
    Press(SDL_SCANCODE_X);
    Click("$KeyTurnLeft");
    Click("$KeyForward");
    Press(SDL_SCANCODE_X);
    Click("$KeyForward");
    Click("General");
    Click("Keys");
    Press(SDL_SCANCODE_X);
    EXPECT_EQ(Find("X"), nullptr);

    Click("$KeyAction6");
    Press(SDL_SCANCODE_LSHIFT);
    EXPECT_NE(Find("Left Shift"), nullptr);
    Click("UseMouse");
    Press(SDL_SCANCODE_ESCAPE);
    const auto stored = R"({ "Fire6":"<Keyboard>/leftShift" })";
    EXPECT_THAT(heard, ElementsAre("off", stored));
    EXPECT_EQ(Settings().KeyBindings.Get(), stored);

    Click("Settings");
    Click("Left Shift");
    Press(SDL_SCANCODE_6);
    Click("CloseSettings");
    EXPECT_THAT(heard, ElementsAre("off", stored, ""));
}

TEST_F(SettingsTest, TheButtonsThatLeadBackOnlyEndTheWaitForAKey) {
    Open("Keys");
    for (const int button : {SDL_CONTROLLER_BUTTON_B, SDL_CONTROLLER_BUTTON_START, SDL_CONTROLLER_BUTTON_BACK}) {
        Click("$KeyTurnLeft");
        EXPECT_NE(Find("…"), nullptr);
        for (const bool isDown : {true, false}) {
            Hands::PadButton(button, isDown);
            Frames(10);
        }
        EXPECT_NE(Find("A"), nullptr) << "the old key";
    }
}

TEST_F(SettingsTest, KeysThatAreCapturedOrWriteATextMoveNoMark) {
    Open("Keys");
    const auto& mark = Get<Gui::KeyNavigator>().Mark();
    Click("$KeyTurnLeft");
    Press(SDL_SCANCODE_RETURN);
    EXPECT_NE(Find("Enter"), nullptr);
    EXPECT_FALSE(mark);

    Click("SavedGames");
    Click("NewName");
    for (const auto key : {SDL_SCANCODE_LEFT, SDL_SCANCODE_RETURN}) Press(key);
    EXPECT_FALSE(mark);
    Press(SDL_SCANCODE_LEFT);
    EXPECT_TRUE(mark);
}

TEST_F(SettingsTest, KeysChooseFromAnOpenDropDown) {
    Open("General");
    const auto before = Settings().Language.Get();
    Click("Language");
    for (const auto key : {SDL_SCANCODE_DOWN, SDL_SCANCODE_DOWN}) Press(key);
    Look("MarkInDropDown");
    Press(SDL_SCANCODE_RETURN);
    EXPECT_NE(Settings().Language.Get(), before);
}

TEST_F(SettingsTest, ThePlayerSignsOutAndIn) {
    Open("Account");
    Click("SignOut");
    EXPECT_FALSE(Settings().SignedIn);
    EXPECT_EQ(Find("Picture"), nullptr);
    Click("SignIn");
    EXPECT_EQ(Find("Not signed in"), nullptr);
    EXPECT_NE(Find(Get<Services::Account>().DisplayName()), nullptr);
}

TEST_F(SettingsTest, AModIsAddedFromAFileAndChosen) {
    const ExpectedErrors errors{"invalid mod file", "no compressed data"};
    Common::ByteWriter content;
    for (const auto* text : {"Packed mod", "packed"}) content.WriteString(text);
    content.WriteByte(1);
    content.WriteString(R"({"ItemType": 102, "DatabaseVersion": 1, "DatabaseVersionMinor": 7})");
    auto archive = Engine::Compress(content.Take());
    Services::Scrambler::Encrypt(archive);
    Engine::WriteFile(_files.Path / "good.mod", archive);
    Engine::WriteFile(_files.Path / "bad.mod", "This is a shopping list.");

    Open("Mods");
    ClickAndChoose("FindModFile", "bad.mod");
    Click("$Ok");
    for (int i = 0; i < 2; ++i) ClickAndChoose("FindModFile", "good.mod");
    EXPECT_THAT(Settings().ExternalMods.Get(), ElementsAre((_files.Path / "good.mod").string()));

    Click("Packed mod");
    Click("$Yes");
    EXPECT_EQ(Get<GameDatabase::Database>().Id(), "packed");
    EXPECT_FALSE(Game().IsGameStarted()) << "an archive does not take over the built-in game";
    Click("Packed mod");
    EXPECT_EQ(Find("$Yes"), nullptr) << "it is active already";
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_NE(Find("Exit"), nullptr);
}

TEST_F(SettingsTest, ACopyIsSavedOverwrittenLoadedAndDeleted) {
    Open("SavedGames");
    const auto confirm = [&](const char* button) {
        Click("Before the raid");
        Click(button);
        Click("$Yes");
    };
    auto& name = dynamic_cast<Engine::TextField&>(*Find("NewName"));
    EXPECT_FALSE(Find("Load")->IsInteractable());
    name.Set("");
    Click("Save");
    EXPECT_NE(Find("Empty"), nullptr) << "a copy needs a name";
    Click("NewName");
    Press(SDL_SCANCODE_ESCAPE);
    EXPECT_THAT(name.Get(), testing::StartsWith("Savegame "));

    name.Set("Before the raid");
    Click("Save");
    name.Set("Another name");
    Game()->Resources.SetMoney(7);
    confirm("Save");
    EXPECT_EQ(Get<Services::CloudStorage>().Games().size(), 1u);
    Game()->Resources.SetMoney(0);
    confirm("Load");
    EXPECT_EQ(Game()->Resources.Money(), 7);
    EXPECT_NE(Find("$CloudGameLoaded"), nullptr);
    confirm("Delete");
    EXPECT_EQ(Find("Before the raid"), nullptr);
}

TEST_F(SettingsTest, AnExportedGameComesBackAfterANewStart) {
    const ExpectedErrors errors{"CheckSumm error"};
    Open("Progress");
    Game()->Resources.SetMoney(7);
    ClickAndChoose("Export", "my game");
    Click("$Ok");
    Click("DeleteProgress");
    Click("$Yes");
    EXPECT_FALSE(Game().IsGameStarted());
    Quit();
    Start();
    EXPECT_FALSE(Game().IsGameStarted()) << "The deleted game has come back";
    Click("Settings");
    Click("Progress");
    EXPECT_FALSE(Find("Export")->IsInteractable()) << "There is no game to export";

    ClickAndChoose("Import", "zenity");
    EXPECT_NE(Find("$InvalidSavegame"), nullptr);
    Click("$Ok");
    ClickAndChoose("Import", "my game");
    EXPECT_NE(Find("$CloudGameLoaded"), nullptr);
    EXPECT_EQ(Game()->Resources.Money(), 7);
}

TEST_F(SettingsTest, AFileDialogClosesWithTheSettings) {
    Open("Progress");
    Install("zenity", "exec /bin/sleep 60");
    const std::pair<int, Common::Vector2> fingers[] = {{1, PlaceOf("CloseSettings")}, {2, PlaceOf("Export")}};
    for (const bool down : {true, false})
        for (const auto& [finger, place] : fingers) {
            Hands(Program().Window()).Touch(finger, down, place);
            Frames(1);
        }
    Wait(0.5f);
    EXPECT_TRUE(Get<Engine::FileDialog>().PickFile([](const auto&) {})) << "The other dialog is still open";
}

TEST_F(SettingsTest, ADesktopWithoutAFileDialogIsToldWhatItLacks) {
    const ExpectedErrors errors{"No dialog for files was found"};
    Open("Progress");
    for (const auto& [page, button] :
         {std::pair{"Progress", "Export"}, {"Progress", "Import"}, {"Mods", "FindModFile"}}) {
        Click(page);
        Click(button);
        EXPECT_NE(Find(Get<Services::Localization>().GetString("$NoFileDialog")), nullptr) << button;
        Click("$Ok");
    }
}

TEST_F(SettingsTest, AModThatIsNotListedBecauseOfATypoNamesTheFile) {
    const ExpectedErrors errors{"invalid database - ", "parse error"};
    InstallMod("typo", {{"hull.json", R"({"ItemType": 6,, "Id": 9001})"}});
    Open("Mods");
    const auto* error = dynamic_cast<Engine::Text*>(Find("ModError"));
    ASSERT_NE(error, nullptr);
    EXPECT_THAT(error->Get(), testing::HasSubstr("hull.json"));
}

TEST_F(SettingsTest, TheControlsAreArrangedAlsoAfterTheScreensWereBuiltAnew) {
    Open("Combat");
    Get<Game::ReloadUiSignal>().Fire(); // A new language or mod does this.
    Wait(0.5f);
    Click("ConfigureControls");
    Wait(0.5f);
    EXPECT_EQ(Get<Game::StateMachine>().ActiveState(), Game::StateType::Testing);
}

TEST_F(SettingsTest, TheCreditsLeaveWhileTheSettingsAreOpen) {
    Open("General");
    float opacity = 1;
    for (const auto* control = Find("Credits"); control; control = control->Parent()) opacity *= control->Opacity();
    EXPECT_EQ(opacity, 0);
}

TEST_F(SettingsTest, PrivacyPageAndStorePageAreOfferedWhereTheyAreSet) {
    Start();
    EXPECT_EQ(Find("Privacy"), nullptr);
    EXPECT_FALSE(Get<Services::RateGameService>().CanRateGame());
    Settings().PrivacyPage = "https://example.org/privacy";
    Settings().StorePage = "market://details?id=drift";
    Quit();

    Start();
    const auto opened = _files.Path / "opened";
    Install("xdg-open", "echo \"$1\" > '" + opened.string() + "'");
    const auto next = [&] {
        WaitUntil([&] { return Engine::ReadFile(opened).value_or("").ends_with('\n'); });
        const auto address = Engine::ReadFile(opened);
        std::filesystem::remove(opened);
        return address;
    };
    Click("Privacy");
    EXPECT_EQ(next(), "https://example.org/privacy\n");
    Get<Services::RateGameService>().RateGame();
    EXPECT_EQ(next(), "market://details?id=drift\n");
}

} // namespace
