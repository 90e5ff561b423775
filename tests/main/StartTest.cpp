#include "database/Database.h"
#include "engine/platform/Files.h"
#include "engine/platform/WallClock.h"
#include "gui/windows/GuiManager.h"
#include "main/Campaign.h"
#include "services/Application.h"
#include "services/GameInfo.h"
#include "services/GameSettings.h"
#include "services/scenes/LoadingProgressSignal.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "support/ExpectedErrors.h"
#include "support/RecordingLog.h"
#include "world/states/GameStates.h"

#include <gmock/gmock.h>
#include <SDL.h>

#include <chrono>
#include <optional>
#include <utility>

using Game::StateType;
using testing::HasSubstr;

namespace {

// The program from its start to its end, on a device where it has never run.
class StartTest : public testing::Test, protected TestPlayer {
protected:
    StateType State() { return Get<Game::StateMachine>().ActiveState(); }
};

TEST_F(StartTest, TheCloseButtonSavesAndQuits) {
    const RecordingLog log;
    Start();
    const auto game = Get<Session::SessionData>().Identity().GameId;
    Get<Session::SessionData>()->Game.SetGameStartTime(Engine::Time::UtcTicks());
    Get<Game::OpenGameSettingsSignal>().Fire();
    Frames(2);
    Get<Services::GameSettings>().QualityMode = -1;
    SDL_Event close{.type = SDL_QUIT};
    SDL_PushEvent(&close);
    Program().Run();
    Quit();

    Start();
    EXPECT_EQ(Get<Session::SessionData>().Identity().GameId, game);
    EXPECT_EQ(Get<Services::GameSettings>().QualityMode, -1);
    EXPECT_EQ(log.Lines(), "") << "not even a warning";
}

TEST_F(StartTest, ABrokenModIsLoggedAndTheMainMenuStillComes) {
    const auto mod = Services::DataFolder() / "Mods" / "broken";
    const std::pair<const char*, std::string> files[] = {
        {"id", "Broken\nbroken\n"},
        {"settings.json", R"({"ItemType": 102, "DatabaseVersion": 1, "DatabaseVersionMinor": 7})"},
        {"Martian.xml", R"(<resources><string name="PluralFroms">rubbish</string></resources>)"},
        {"hull.json", R"({"ItemType": 6, "Id": 9000, "Layout": "1"})"},
        {"unarmed.json", R"({"ItemType": 8, "Id": 9001, "ShipId": 9000})"},
        {"satellite.json", R"({"ItemType": 7, "Id": 9000, "Layout": "4004", "Barrels": [{}, {}]})"},
        {"two_barrels.json", R"({"ItemType": 9, "Id": 9000, "SatelliteId": 9000})"},
        {"unbuildable.json", R"({"ItemType": 8, "Id": 9002, "ShipId": 9000, "LeftSatelliteBuild": 9000})"},
        {"../../settings.json",
         R"({"mod": "broken", "language": "Martian", "externalMods": "missing.mod\n)" + (mod / "id").string() + "\"}"},
    };
    for (const auto& [name, text] : files) Engine::WriteFile(mod / name, text);

    const RecordingLog log;
    Start();
    for (const auto* fault :
         {"rubbish", "invalid build: ShipBuild_9001", "should have one barrel", "invalid build: ShipBuild_9002"})
        EXPECT_THAT(log.Lines(), HasSubstr(fault));
    EXPECT_EQ(Get<GameDatabase::Database>().Id(), "broken");
    EXPECT_EQ(Get<Session::SessionData>().Identity().ModId, "broken");
    EXPECT_THAT(Get<Services::GameSettings>().ExternalMods.Get(), testing::ElementsAre("missing.mod"));
}

TEST_F(StartTest, WithoutAFolderForThePlayersFilesItSaysWhereTheyGo) {
    const auto before = std::filesystem::current_path();
    const TemporaryFolder here;
    std::filesystem::current_path(here.Path);
    {
        const Variable nowhere("XDG_DATA_HOME", "/dev/null");
        Start();
        Wait(1);
        EXPECT_NE(Find(Get<Services::Localization>().GetString("$NoUserFolder", here.Path.string())), nullptr);
        Quit();
    }
    std::filesystem::current_path(before);
}

TEST_F(StartTest, ADamagedFileOfSettingsIsKeptAndNamed) {
    const ExpectedErrors errors{"The settings can't be read"};
    for (const auto* file : {"settings", "arena"})
        Engine::WriteFile(Services::DataFolder() / (std::string(file) + ".json"), "{\"mod\": \"mine\",}");
    Start();
    for (const auto& [file, key] : {std::pair("settings", "SettingsDamaged"), {"arena", "ArenaRatingDamaged"}}) {
        const auto kept = (Services::DataFolder() / (std::string(file) + ".damaged1.json")).string();
        EXPECT_NE(Find(Get<Services::Localization>().GetString(std::string("$") + key, kept)), nullptr) << key;
        EXPECT_EQ(Engine::ReadFile(kept), "{\"mod\": \"mine\",}");
        Proofread(key);
        Click("$Ok");
        Wait(1);
    }
}

TEST_F(StartTest, WithoutASoundCardItSaysSoAndRuns) {
    const Variable driver("SDL_AUDIODRIVER", "none");
    const RecordingLog log;
    Start();
    EXPECT_THAT(log.Lines(), HasSubstr("The game stays silent"));
    EXPECT_TRUE(Get<Gui::GuiManager>().FindWindow("ShowMessageWindow")->IsVisible());
}

TEST_F(StartTest, NoStateLeavesThePlayerWithNothingToPress) {
    const ExpectedErrors errors{"There is no window Unknown"};
    Start();
    auto heard = StateType::Undefined;
    const auto listener = Get<Game::GameStateChangedSignal>().Subscribe([&](StateType state) { heard = state; });
    Get<Game::StateMachine>().LoadStateAdditive(Get<Game::GameStateFactory>().CreateModalDialogState("Unknown", {}));
    Frames(1);
    EXPECT_EQ(heard, StateType::MainMenu) << "a dialog without its window";
    EXPECT_FALSE(Get<Services::Application>().Paused());

    Get<Game::ExitSignal>().Fire();
    Frames(2);
    EXPECT_EQ(State(), StateType::Undefined) << "no loading screen for ever";
}

TEST_F(StartTest, FingersAndAGamepadThatIsPluggedInReachTheGame) {
    const Variable focus(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"); // a picture in memory has no focus
    Start();
    const int device = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, 6, 15, 0);
    Frames(1);
    auto* pad = SDL_JoystickFromInstanceID(SDL_JoystickGetDeviceInstanceID(device));
    ASSERT_NE(pad, nullptr) << "the game has opened it";
    SDL_JoystickSetVirtualButton(pad, SDL_CONTROLLER_BUTTON_A, 1);
    for (const int finger : {7, 8}) {
        SDL_Event touch{.tfinger = {.type = SDL_FINGERDOWN, .touchId = 1, .fingerId = finger, .x = 0.1f * finger}};
        SDL_PushEvent(&touch);
    }
    Frames(1);
    const auto& input = Get<Engine::Input>();
    EXPECT_TRUE(input.IsDown("<Gamepad>/buttonSouth"));
    EXPECT_EQ(input.Pointers().size(), 2u);

    SDL_JoystickDetachVirtual(device);
    Frames(1);
    EXPECT_FALSE(input.IsDown("<Gamepad>/buttonSouth"));
}

TEST_F(StartTest, OnlyALoadThatTakesLongerThanABlinkShowsAShip) {
    using namespace std::chrono_literals;
    Start();
    auto now = Engine::WallClock::Now();
    const auto pass = [&](std::chrono::milliseconds time) { Engine::WallClock::Set(now += time); };
    const auto step = [&](float seconds) { Program().Step(seconds); };

    // The settings take `before` until their first window is built, and `after` for the rest.
    std::optional<Engine::Image> seenMeanwhile;
    const auto load = [&](std::chrono::milliseconds before, std::chrono::milliseconds after) {
        seenMeanwhile.reset();
        pass(0ms);
        Get<Game::OpenGameSettingsSignal>().Fire();
        pass(before);
        const auto slowly = Get<Services::LoadingProgressSignal>().Subscribe([&] {
            if (!seenMeanwhile && Find("ShipIcon"))
                seenMeanwhile = Program().Window().Capture(Program().Frames().Canvas());
            pass(std::exchange(after, 0ms));
        });
        step(1); // The length of the frame before the load says nothing about the load.
    };
    const auto leave = [&] {
        Wait(1);
        Press(SDL_SCANCODE_ESCAPE);
        WaitFor(*this, StateType::MainMenu);
    };

    load(50ms, 0ms);
    EXPECT_FALSE(seenMeanwhile || Find("Cover"));
    leave();

    load(150ms, 500ms);
    EXPECT_TRUE(seenMeanwhile);
    EXPECT_FALSE(Find("Cover"));
    leave();

    load(150ms, 10ms);
    step(0.17f);
    EXPECT_TRUE(Find("Cover")) << "It does not just flash";
    EXPECT_TRUE(seenMeanwhile && seenMeanwhile->Pixels == Look("LoadingScreen").Pixels);
    Wait(0.2f);
    EXPECT_FALSE(Find("Cover"));
    Engine::WallClock::Set(std::nullopt);
}

} // namespace
