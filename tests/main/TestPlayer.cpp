#include "main/TestPlayer.h"

#include "engine/controls/display/Text.h"
#include "engine/platform/Files.h"
#include "gui/Interface.h"
#include "main/Hands.h"
#include "main/looks/Proofreading.h"
#include "services/GameInfo.h"
#include "services/GameSettings.h"
#include "services/text/Localization.h"
#include "session/SessionData.h"
#include "world/battle/BattleSeed.h"
#include "world/states/StateMachine.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

namespace {

constexpr int FramesPerSecond = 60;
constexpr float WindowAnimation = 0.5f; // seconds

const char* PictureFolder() {
    return std::getenv("MERIDIAN_PICTURES");
}

Engine::Control* FindBelow(Engine::Control& control, std::string_view nameOrText) {
    if (!control.IsShown()) return nullptr;
    for (auto child = control.Children().rbegin(); child != control.Children().rend(); ++child)
        if (auto* found = FindBelow(**child, nameOrText)) return found;
    const auto* text = dynamic_cast<Engine::Text*>(&control);
    return control.Name() == nameOrText || (text && text->Get() == nameOrText) ? &control : nullptr;
}

} // namespace

Variable::Variable(const char* name, const std::string& value) : _name(name) {
    if (const char* old = std::getenv(name)) _old = old;
    setenv(name, value.c_str(), 1);
}

Variable::~Variable() {
    _old ? setenv(_name, _old->c_str(), 1) : unsetenv(_name);
}

void TestPlayer::Launch(const Main::CommandLine& commandLine) {
    // A window without a screen has no pixels beyond its first size, and `Proofread` may want to draw every shape.
    const int height = PictureFolder() ? std::max(_display.Height, TallestDisplay.Height) : _display.Height;
    _program.emplace(Engine::NativeWindow::Settings{.Width = _display.Width, .Height = height}, commandLine,
                     &_calendar);
    _program->Window().Resize(_display.Width, _display.Height);
    Get<Session::SessionData>().SetNextSeed(GameSeed);
    Get<Game::BattleSeed>().Value = 1;
    _program->Frames().Draw(); // The controls learn the size of the screen from the canvas.
}

void TestPlayer::Start() {
    Launch();
    Wait(1);
    EXPECT_EQ(Get<Game::StateMachine>().ActiveState(), Game::StateType::MainMenu);
}

void TestPlayer::SetLanguage(const std::string& language) {
    if (!_program)
        return Engine::WriteFile(Services::DataFolder() / "settings.json", R"({"language": ")" + language + "\"}");
    Get<Services::GameSettings>().Language = language;
    Get<Services::Localization>().Initialize(language, nullptr, true);
}

void TestPlayer::Frames(int count) {
    for (int i = 0; i < count; ++i) _program->Frames().Step(1.0f / FramesPerSecond, Engine::FrameLoop::Drawing::Off);
}

void TestPlayer::Wait(float seconds) {
    Frames(static_cast<int>(seconds * FramesPerSecond));
}

Engine::Control* TestPlayer::Find(std::string_view nameOrText) {
    const bool isKey = nameOrText.starts_with('$');
    const auto text = isKey ? Get<Services::Localization>().GetString(nameOrText) : std::string(nameOrText);
    return FindBelow(Get<Gui::Interface>().Controls(), text);
}

Common::Vector2 TestPlayer::PlaceOf(std::string_view nameOrText) {
    const auto* control = Find(nameOrText);
    EXPECT_NE(control, nullptr) << "The screen shows no " << nameOrText;
    return control ? control->ScreenArea().Center() : Common::Vector2();
}

void TestPlayer::Click(std::string_view nameOrText) {
    const auto place = PlaceOf(nameOrText);
    SendMouse(true, place);
    Frames(1);
    SendMouse(false, place);
    Wait(WindowAnimation);
}

void TestPlayer::Press(SDL_Scancode key) {
    SendKey(true, key);
    Frames(1);
    SendKey(false, key);
    Wait(WindowAnimation);
}

void TestPlayer::SendMouse(bool down, Common::Vector2 position) {
    Hands(_program->Window()).Touch(Hands::Mouse, down, position);
}

void TestPlayer::SendMotion(Common::Vector2 position) {
    Hands(_program->Window()).Move(Hands::Mouse, position);
}

void TestPlayer::SendKey(bool down, SDL_Scancode key) {
    Hands::Key(key, down);
}

Engine::Image TestPlayer::Look(const std::string& name) {
    _program->Frames().Draw();
    CheckTexts(name);
    auto picture = _program->Window().Capture(_program->Frames().Canvas());
    if (const char* folder = PictureFolder()) {
        std::filesystem::create_directories(folder);
        picture.Save(std::filesystem::path(folder) / (TitleOf(name) + ".png"));
    }
    return picture;
}

void TestPlayer::Proofread(const std::string& name) {
    const auto own = _display;
    for (const auto& display : Displays) {
        Reshape(display);
        if (PictureFolder())
            Look(name);
        else
            CheckTexts(name);
    }
    Reshape(own);
}

void TestPlayer::Reshape(const Display& display) {
    _display = display;
    _program->Window().Resize(display.Width, display.Height);
    Get<Gui::Interface>().Controls().Resize({float(display.Width), float(display.Height)});
    Frames(3); // Lists fill their new room after the layout.
}

void TestPlayer::CheckTexts(const std::string& name) {
    for (const auto& fault : FindTextFaults(Get<Gui::Interface>().Controls()))
        ADD_FAILURE() << TitleOf(name) << ": " << fault;
}

std::string TestPlayer::TitleOf(const std::string& name) {
    return name + "-" + Get<Services::Localization>().CurrentLanguage() + "-" + _display.Name;
}
