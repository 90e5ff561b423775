#include "database/Database.h"
#include "engine/platform/Files.h"
#include "gui/windows/GuiManager.h"
#include "main/Program.h"
#include "services/Application.h"
#include "services/GameInfo.h"
#include "services/GameSettings.h"
#include "session/SessionData.h"
#include "TemporaryFolder.h"
#include "world/game/GameStates.h"

#include <gmock/gmock.h>
#include <SDL.h>

#include <cstdlib>
#include <optional>

using Game::StateType;
using testing::HasSubstr;

namespace {

// Another value for as long as it lives.
class Variable {
public:
    Variable(const char* name, const std::string& value) : _name(name) {
        if (const char* old = std::getenv(name)) _old = old;
        setenv(name, value.c_str(), 1);
    }
    ~Variable() { _old ? setenv(_name, _old->c_str(), 1) : unsetenv(_name); }

private:
    const char* _name;
    std::optional<std::string> _old;
};

// The program from its start to its end, on a device where it has never run.
class StartTest : public testing::Test {
protected:
    // Gives what was complained of on the way to the main menu.
    std::string Start() {
        testing::internal::CaptureStderr();
        _program.emplace(Engine::NativeWindow::Settings{.Width = 320, .Height = 180});
        Frames(20);
        auto complaints = testing::internal::GetCapturedStderr();
        EXPECT_EQ(State(), StateType::MainMenu) << complaints;
        return complaints;
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) _program->Step(0.05f);
    }
    template <class T> T& Get() { return _program->Context().Get<T>(); }
    StateType State() { return Get<Game::StateMachine>().ActiveState(); }

    TemporaryFolder _folder;
    Variable _data{"XDG_DATA_HOME", _folder.Path.string()};
    std::optional<Main::Program> _program;
};

TEST_F(StartTest, TheCloseButtonSavesAndQuits) {
    EXPECT_EQ(Start(), "");
    const auto game = Get<Session::SessionData>().Identity().GameId;
    Get<Game::OpenGameSettingsSignal>().Fire();
    Frames(2);
    Get<Services::GameSettings>().QualityMode = -1;
    SDL_Event close{.type = SDL_QUIT};
    SDL_PushEvent(&close);
    _program->Run();
    _program.reset();

    EXPECT_EQ(Start(), "");
    EXPECT_EQ(Get<Session::SessionData>().Identity().GameId, game);
    EXPECT_EQ(Get<Services::GameSettings>().QualityMode, -1);
}

TEST_F(StartTest, ABrokenModIsLoggedAndTheMainMenuStillComes) {
    const auto mod = Services::DataFolder() / "Mods" / "broken";
    const std::pair<const char*, const char*> files[] = {
        {"id", "Broken\nbroken\n"},
        {"settings.json", R"({"ItemType": 102, "DatabaseVersion": 1, "DatabaseVersionMinor": 7})"},
        {"Martian.xml", R"(<resources><string name="PluralFroms">rubbish</string></resources>)"},
        {"hull.json", R"({"ItemType": 6, "Id": 9000, "Layout": "1"})"},
        {"unarmed.json", R"({"ItemType": 8, "Id": 9001, "ShipId": 9000})"},
        {"satellite.json", R"({"ItemType": 7, "Id": 9000, "Layout": "4004", "Barrels": [{}, {}]})"},
        {"two_barrels.json", R"({"ItemType": 9, "Id": 9000, "SatelliteId": 9000})"},
        {"unbuildable.json", R"({"ItemType": 8, "Id": 9002, "ShipId": 9000, "LeftSatelliteBuild": 9000})"},
        {"../../settings.json", R"({"mod": "broken", "language": "Martian", "externalMods": "gone.mod\nlost.mod"})"},
    };
    for (const auto& [name, text] : files) Engine::WriteFile(mod / name, text);

    const auto complaints = Start();
    for (const auto* fault : {"rubbish", "invalid build: ShipBuild_9001", "should have one barrel"})
        EXPECT_THAT(complaints, HasSubstr(fault));
    EXPECT_EQ(Get<GameDatabase::Database>().Id(), "broken");
    EXPECT_EQ(Get<Session::SessionData>().Identity().ModId, "broken");
    EXPECT_THAT(Get<Services::GameSettings>().ExternalMods.Get(), testing::IsEmpty());
}

TEST_F(StartTest, WithoutASoundCardItSaysSoAndRuns) {
    const Variable driver("SDL_AUDIODRIVER", "none");
    EXPECT_THAT(Start(), HasSubstr("The game stays silent"));
    EXPECT_TRUE(Get<Gui::GuiManager>().FindWindow("ShowMessageWindow")->IsVisible());
}

TEST_F(StartTest, NoStateLeavesThePlayerWithNothingToPress) {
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

} // namespace
