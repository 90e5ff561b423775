#include "main/Program.h"
#include "database/Database.h"
#include "database/records/Builds.h"
#include "engine/controls/ControlTree.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Layout.h"
#include "engine/graphics/Image.h"
#include "engine/input/Input.h"
#include "engine/platform/Files.h"
#include "gui/Interface.h"
#include "gui/windows/GuiManager.h"
#include "screens/menu/MainMenu.h"
#include "services/GameInfo.h"
#include "services/GameSettings.h"
#include "services/scenes/SceneManager.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "world/game/GameStates.h"

#include <gtest/gtest.h>

#include <SDL_events.h>
#include <SDL_video.h>

extern "C" int dlclose(void*) noexcept { // so that the leak checker can name what the graphics driver keeps
    return 0;
}

namespace {

// Everything that goes wrong is an error here.
struct StrictLog : Common::Logger {
    StrictLog() { Common::Trace::SetLogger(this); }
    ~StrictLog() override { Common::Trace::SetLogger(nullptr); }
    void Log(std::string_view) override {}
    void LogWarning(std::string_view) override {}
    void LogError(std::string_view message) override { ADD_FAILURE() << message; }
    void LogException(const std::exception& error) override { ADD_FAILURE() << error.what(); }
};

class ProgramTest : public testing::Test {
protected:
    ProgramTest() { Frames(40); }

    void Frames(int count) {
        for (int i = 0; i < count; ++i) _program.Step();
    }
    // Presses what shows this text, as a player would.
    void Click(std::string_view text) {
        auto event = MouseOver(text);
        for (const auto type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
            event.type = type;
            SDL_PushEvent(&event);
            Frames(1);
        }
        Frames(30);
    }
    SDL_Event MouseOver(std::string_view text) {
        const auto* control = Find(_program.Context().Get<Gui::Interface>().Controls(), text);
        EXPECT_NE(control, nullptr) << text;
        const auto point = control ? control->ScreenArea().Center() : Common::Vector2();
        SDL_Event event{};
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = static_cast<int>(point.X);
        event.button.y = _program.Window().Height() - static_cast<int>(point.Y);
        return event;
    }
    void PressEscape() {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym.scancode = SDL_SCANCODE_ESCAPE;
        SDL_PushEvent(&event);
        Frames(1);
        event.type = SDL_KEYUP;
        SDL_PushEvent(&event);
        Frames(30);
    }
    Game::StateType State() { return _program.Context().Get<Game::StateMachine>().ActiveState(); }

    Engine::Control* Find(std::string_view text) {
        return Find(_program.Context().Get<Gui::Interface>().Controls(), text);
    }
    // A mod that has nothing but these settings of the interface.
    void LoadMod(const std::string& settings) {
        const auto mod = Services::DataFolder() / "Mods" / "looks";
        Engine::WriteFile(mod / "id", "Looks\nlooks\n");
        Engine::WriteFile(mod / "settings.json",
                          R"({"ItemType": 102, "DatabaseVersion": 1, "DatabaseVersionMinor": 7})");
        Engine::WriteFile(mod / "interface.json", R"({"ItemType": 110, )" + settings + "}");
        auto& database = _program.Context().Get<GameDatabase::Database>();
        std::string error;
        database.LookForMods();
        EXPECT_TRUE(database.TryLoad("looks", error)) << error;
        std::filesystem::remove_all(mod);
    }

    static Engine::Control* Find(Engine::Control& control, std::string_view text) {
        if (!control.IsShown()) return nullptr;
        if (const auto* words = dynamic_cast<Engine::Text*>(&control); words && words->Get() == text) return &control;
        for (auto* child : control.Children())
            if (auto* found = Find(*child, text)) return found;
        return nullptr;
    }

    StrictLog _log;
    Main::Program _program{{.Title = Services::GameName}};
};

TEST_F(ProgramTest, StartsWithTheMainMenuAndOpensTheSettings) {
    EXPECT_EQ(State(), Game::StateType::MainMenu);
    PressEscape();
    EXPECT_EQ(State(), Game::StateType::MainMenu);
    Click("Settings");
    EXPECT_EQ(State(), Game::StateType::ModalDialog);

    for (const auto& [choice, mode] : {std::pair("Low", -1), {"Medium", 0}, {"High", 1}}) {
        Click(choice);
        EXPECT_EQ(_program.Context().Get<Services::GameSettings>().QualityMode.Get(), mode);
    }

    // Another language rewrites what is on the screen, and lasts.
    auto& controls = _program.Context().Get<Gui::Interface>().Controls();
    Click("English");
    Click("Deutsch");
    EXPECT_EQ(_program.Context().Get<Services::GameSettings>().Language.Get(), "German");
    EXPECT_EQ(Find(controls, "Settings"), nullptr);
    EXPECT_NE(Find(controls, "Einstellungen"), nullptr);
    Click("Deutsch");
    Click("English");

    PressEscape();
    EXPECT_EQ(State(), Game::StateType::MainMenu);
    EXPECT_NE(Find(controls, "Exit"), nullptr);
}

// The log takes every complaint of a layout for a failure: unknown names, attributes, texts and pictures.
TEST_F(ProgramTest, EveryLayoutIsAWindowWithoutFault) {
    auto& context = _program.Context();
    using enum Services::GameScene;
    const Services::GameScene scenes[] = {Loader, CommonGui, MainMenu, Settings};
    context.Get<Services::SceneManager>().Load(scenes);
    Frames(2);
    for (const auto& file : context.Get<Engine::Assets>().List("Layouts")) {
        const auto layout = Engine::Layout::Load(file);
        const std::string id(layout.Root().Attribute("id"));
        if (id.empty()) continue; // stands there with its scene
        EXPECT_EQ(id, file.stem());
        EXPECT_NE(context.Get<Gui::GuiManager>().FindWindow(id), nullptr) << "No scene has " << id;
    }
}

TEST_F(ProgramTest, WhatIsMissingHasAStandIn) {
    Common::Trace::SetLogger(nullptr);
    testing::internal::CaptureStderr();
    auto& interface = _program.Context().Get<Gui::Interface>();
    EXPECT_EQ(interface.Vocabulary().Picture("nobody_drew_it").Texture, Engine::Texture::Placeholder());
    EXPECT_EQ(Engine::Texture::Load("no.png"), Engine::Texture::Placeholder());
    for (int i = 0; i < 2; ++i) interface.Vocabulary().Play("nobody_heard_it"); // is missed once
    Frames(1);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "error: There is no picture nobody_drew_it\n"
                                                      "error: No picture no.png: Couldn't open no.png\n"
                                                      "error: There is no sound nobody_heard_it\n");
    Common::Trace::SetLogger(&_log);
}

TEST_F(ProgramTest, AMessageGoesByItself) {
    _program.Context().Get<Gui::GuiManager>().ShowMessage("Mind the asteroid");
    auto& controls = _program.Context().Get<Gui::Interface>().Controls();
    Frames(2);
    auto* message = Find(controls, "Mind the asteroid");
    ASSERT_NE(message, nullptr);
    EXPECT_FALSE(controls.IsOver(message->ScreenArea().Center())) << "it is in nobody's way";
    for (int i = 0; i < 20; ++i) _program.Step(0.3f);
    EXPECT_EQ(Find(controls, "Mind the asteroid"), nullptr);
}

TEST_F(ProgramTest, AModRecoloursTheDialogsThatStoodThereBefore) {
    auto& gui = _program.Context().Get<Gui::GuiManager>();
    gui.ShowConfirmationDialog("Load it?", [this] { // also the one that asked for it
        LoadMod(R"("ButtonTextColor": "#FF0000", "ButtonIconColor": "#00FF00")");
    });
    Frames(30);
    Click("Yes");

    gui.ShowConfirmationDialog("Sure?", [] {});
    Frames(30);
    const auto* caption = Find("No");
    ASSERT_NE(caption, nullptr);
    EXPECT_EQ(caption->Tint(), (Common::Color{1, 0, 0, 1}));
    EXPECT_EQ(caption->Parent()->Children().front()->Tint(), (Common::Color{0, 1, 0, 1}));
}

TEST_F(ProgramTest, OnlyWhatThePlayerCanPayIsBought) {
    auto& session = _program.Context().Get<Session::SessionData>();
    session.CreateNewGame("");
    session->Game.SetGameStartTime(1);
    session->Resources.SetMoney(100);
    session->Resources.SetStars(2);
    session->Resources.Resources().SetValue(Session::ResourcesData::SnowflakesId, 7);

    using enum Common::Currency;
    const std::pair<Common::Price, bool> offers[] = {{{101, Credits}, false}, {{100, Credits}, true},
                                                     {{3, Stars}, false},     {{0, Tokens}, true},
                                                     {{1, Tokens}, false},    {{7, Snowflakes}, true}};
    for (const auto& [price, canPay] : offers) {
        bool bought = false;
        _program.Context().Get<Gui::GuiManager>().ShowBuyConfirmationDialog("This?", price, [&] { bought = true; });
        Frames(15);
        Click("Buy");
        PressEscape();
        EXPECT_EQ(bought, canPay) << price.ToString();
    }
}

TEST_F(ProgramTest, TheDifficultyIsTheDialogsAnswer) {
    using enum Gui::WindowExitCode;
    for (const auto& [choice, expected] : {std::pair("Easy", Option1), {"Normal", Option2}}) {
        auto answer = Cancel;
        _program.Context().Get<Gui::GuiManager>().OpenWindow("SelectDifficultyDialog", Gui::WindowArgs(),
                                                             [&](Gui::WindowExitCode code) { answer = code; });
        Frames(15);
        Click(choice);
        EXPECT_EQ(answer, expected);
    }
}

TEST_F(ProgramTest, TheFirstNumberNamesTheBuildToEdit) {
    const auto& database = _program.Context().Get<GameDatabase::Database>();
    EXPECT_EQ(Screens::FindBuildToEdit(database, "ship 39 and 41")->Id.Value, 39);
    for (const auto* text : {"", "none", "9999", "4294967335"}) // the last is 39 in 32 bits
        EXPECT_EQ(Screens::FindBuildToEdit(database, text), database.All<GameDatabase::ShipBuild>().front()) << text;
}

TEST_F(ProgramTest, TheCreditsComeBackWithADatabaseThatWantsThem) {
    const auto title = _program.Context().Get<Services::Localization>().GetString("$Credits_Makers");
    LoadMod(R"("NoCreditsText": true)");
    EXPECT_EQ(Find(title), nullptr);
    _program.Context().Get<GameDatabase::Database>().LoadDefault();
    EXPECT_NE(Find(title), nullptr);
}

TEST_F(ProgramTest, NoFrameIsEmptyWhileTheScreensAreBuiltAnew) {
    Click("Settings");
    _program.Context().Get<Game::ReloadUiSignal>().Fire();
    for (int frame = 0; frame < 4; ++frame) {
        Frames(1);
        EXPECT_NE(Find("Exit"), nullptr) << frame;
    }
}

TEST_F(ProgramTest, TheDebugLogKeepsAnythingUntilItIsClosed) {
    auto& gui = _program.Context().Get<Gui::GuiManager>();
    gui.OpenWindow("DebugLogWindow", Gui::WindowArgs("first"));
    gui.OpenWindow("DebugLogWindow", Gui::WindowArgs(42, 0.25f));
    for (const auto* line : {"first", "42", "0.25"}) EXPECT_NE(Find(line), nullptr) << line;
    PressEscape();
    gui.OpenWindow("DebugLogWindow", Gui::WindowArgs("again"));
    EXPECT_NE(Find("again"), nullptr);
    EXPECT_EQ(Find("first"), nullptr);
}

TEST_F(ProgramTest, ShowsAPictureWithoutAScreen) {
    const auto image = _program.Window().Capture(_program.Frames().Canvas());
    int bright = 0;
    for (int y = 0; y < image.Height; y += 10)
        for (int x = 0; x < image.Width; x += 10) bright += image.At(x, y).G > 0.3f;
    EXPECT_GT(bright, 100);
}

TEST_F(ProgramTest, TheClickThatBringsThePlayerBackCounts) {
    bool leaves = false;
    const auto quit = _program.Context().Get<Game::QuitSignal>().Subscribe([&] { leaves = true; });
    auto mouse = MouseOver("Exit");
    SDL_Event focus{};
    focus.type = SDL_WINDOWEVENT;
    focus.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    SDL_PushEvent(&focus);
    Frames(1);
    focus.window.event = SDL_WINDOWEVENT_FOCUS_GAINED;
    SDL_PushEvent(&focus);
    for (const auto type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP, SDL_QUIT}) {
        mouse.type = type;
        SDL_PushEvent(&mouse);
    }
    _program.Frames().SetRunsInBackground(false);
    _program.Frames().Run();
    EXPECT_TRUE(leaves);
}

TEST_F(ProgramTest, StandsStillWhileAPhoneShowsAnotherProgram) {
    SDL_Event event{};
    for (const auto& [type, scale] : {std::pair(SDL_APP_WILLENTERBACKGROUND, 0), {SDL_APP_DIDENTERFOREGROUND, 1}}) {
        event.type = type;
        SDL_PushEvent(&event);
        Frames(1);
        EXPECT_EQ(_program.Frames().Time().Scale(), scale);
        EXPECT_EQ(SDL_IsScreenSaverEnabled(), scale == 0); // the screen stays on only for the game
    }
}

} // namespace
