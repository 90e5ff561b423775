#include "main/random/RandomPlayer.h"

#include "common/math/NewSeed.h"
#include "common/Trace.h"
#include "engine/controls/ControlTree.h"
#include "engine/platform/Files.h"
#include "gui/Interface.h"
#include "gui/windows/GuiManager.h"
#include "main/Campaign.h"
#include "session/SessionData.h"
#include "world/battle/BattleSeed.h"

#include <gtest/gtest.h>

#include <thread>

using Game::StateType;

namespace {

constexpr std::size_t ActionsToTell = 40;
constexpr int MostActionsInOnePlace = 4000;
constexpr float MostSecondsWithoutOffer = 120; // A flight with an empty tank is long.

int FailureCount() {
    return testing::UnitTest::GetInstance()->current_test_info()->result()->total_part_count();
}

// These undo a game or take long, and these lead to most of the game.
float Appeal(std::string_view name) {
    constexpr std::pair<std::string_view, float> Appeals[] = {
        {"/Exit", 0.01f},     {"/DeleteProgress", 0.05f}, {"/ReloadDatabase", 0.05f}, {"/ModList/Choose", 0.05f},
        {"/StartGame", 30.f}, {"/ContinueGame", 30.f},    {"/Menu/Settings", 3.f},    {"/Surface", 5.f},
        {"/Explore", 30.f},   {"/Leave", 0.2f},           {"/Surrender", 0.2f},       {"/Pause", 0.3f}};
    for (const auto& [ending, appeal] : Appeals)
        if (name.ends_with(ending)) return appeal;
    return 1;
}

} // namespace

RandomPlayer::RandomPlayer(int seed, Coverage& coverage)
    : _seed(seed),
      _device(Device(seed % 4)),
      _random(seed),
      _coverage(coverage) {
    using namespace std::chrono;
    Common::RepeatNewSeeds(seed);
    const unsigned month = _random.Percentage(25) ? 12 : 7;
    SetDate(2024, int(month), 25);
    _now = sys_days(year(2024) / month / 25);
    Engine::WallClock::Set(_now);

    // It names a place to save to, and cancels when asked for a file to open.
    const auto dialog = _desktop.Path / "zenity";
    Engine::WriteFile(dialog, "#!/bin/sh\n[ \"$2\" = --save ] && echo '" + (_desktop.Path / "export").string() + "'");
    std::filesystem::permissions(dialog, std::filesystem::perms::owner_all);
}

RandomPlayer::~RandomPlayer() {
    Quit();
    Engine::WallClock::Set(std::nullopt);
}

void RandomPlayer::StartProgram() {
    // Decoding would take most of the time. Some games do without the cache, so that pictures are freed too.
    _pictures.reset();
    if (_seed % 10 != 0) _pictures.emplace();
    Launch();
    Get<Session::SessionData>().SetNextSeed(_random.Next(1'000'000));
    Get<Game::BattleSeed>().Value.reset();
    _hasQuit = false;
    _quit = Get<Game::QuitSignal>().Subscribe([this] { _hasQuit = true; });
    _windowOpened =
        Get<Gui::WindowOpenedSignal>().Subscribe([this](const std::string& id) { _coverage.NoteOpened(id); });
}

void RandomPlayer::BeginGame() {
    StartProgram();
    Wait(1);
    Click(Get<Session::SessionData>().IsGameStarted() ? "ContinueGame" : "StartGame");
    for (int frame = 0; frame < 1800 && StateOf(*this) == StateType::StartingNewGame; ++frame) Frames(1);
    EXPECT_TRUE(Get<Session::SessionData>().IsGameStarted());
}

void RandomPlayer::Play(int frames) {
    const int failures = FailureCount();
    while (_frames < frames && FailureCount() == failures) {
        Act();
        AwaitFileDialog();
        if (_hasQuit) Restart();
        CheckWayOn();
    }
    if (FailureCount() == failures) Restart();
    if (FailureCount() == failures) return;

    Look("RandomPlayer" + std::to_string(_seed));
    std::string actions;
    for (const auto& action : _lastActions) actions += "\n  " + action;
    ADD_FAILURE() << "MERIDIAN_RANDOM_SEED=" << _seed << " failed in frame " << _frames << ", after:" << actions;
}

void RandomPlayer::Act() {
    static constexpr std::pair<void (RandomPlayer::*)(), float> Actions[] = {
        {&RandomPlayer::Tap, 100},         {&RandomPlayer::TapRepeatedly, 8},
        {&RandomPlayer::TapTwoAtOnce, 8},  {&RandomPlayer::TapStar, 6},
        {&RandomPlayer::Drag, 16},         {&RandomPlayer::Pinch, 2},
        {&RandomPlayer::TurnWheel, 5},     {&RandomPlayer::Write, 5},
        {&RandomPlayer::PressKey, 8},      {&RandomPlayer::PressEscape, 3},
        {&RandomPlayer::UsePad, 3},        {&RandomPlayer::Fly, 10},
        {&RandomPlayer::Idle, 2},          {&RandomPlayer::LoseFocus, 1},
        {&RandomPlayer::Resize, 0.5f},     {&RandomPlayer::ChangeLanguage, 0.3f},
        {&RandomPlayer::MoveClock, 0.5f},  {&RandomPlayer::TakeShortcut, 10},
        {&RandomPlayer::ShowFrame, 0.15f}, {&RandomPlayer::Restart, 0.1f},
        {&RandomPlayer::Kill, 0.1f}};
    std::vector<float> weights;
    for (const auto& [action, weight] : Actions) {
        const bool isLiked = (action == &RandomPlayer::PressKey && _device == Device::Keys) ||
                             (action == &RandomPlayer::UsePad && _device == Device::Pad);
        weights.push_back(isLiked ? 200 : weight);
    }
    (this->*Actions[PickByWeight(weights, _random)].first)();

    // Mostly it lets windows come and go, but often it acts in the middle of that.
    if (_random.Percentage(60)) Run(3, 0.1f);
    if (_random.Percentage(10)) Program().Frames().Draw();
}

// The log has every action, so that they are known after a crash too.
void RandomPlayer::Note(const std::string& action) {
    _lastActions.push_back(std::to_string(_frames) + " " + std::string(ToString(StateOf(*this))) + ": " + action);
    Common::EngineLog().Log("Random player " + std::to_string(_seed) + ", frame " + _lastActions.back());
    if (_lastActions.size() > ActionsToTell) _lastActions.pop_front();
}

void RandomPlayer::Run(int frames, float secondsEach) {
    for (int i = 0; i < frames && !_hasQuit; ++i, ++_frames) {
        _now += std::chrono::microseconds(int(secondsEach * 1e6f));
        Engine::WallClock::Set(_now);
        Program().Frames().Step(secondsEach, Engine::FrameLoop::Drawing::Off);
        _secondsWithoutOffer += secondsEach;
        _coverage.Note(*this);
    }
}

// The dialog is another process. No time passes meanwhile, so that the machine's speed doesn't change the game.
void RandomPlayer::AwaitFileDialog() {
    for (int tries = 0; tries < 30'000; ++tries) {
        const auto* window = Get<Gui::GuiManager>().FindWindow("FileChoiceWindow");
        if (!window || !window->IsVisible()) return;
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
        Program().Frames().Step(0, Engine::FrameLoop::Drawing::Off);
    }
    ADD_FAILURE() << "The game waits for a file dialog that has closed";
}

void RandomPlayer::CheckWayOn() {
    const auto state = StateOf(*this);
    _actionsInState = std::exchange(_state, state) == state ? _actionsInState + 1 : 0;
    const bool isAtRest = (state == StateType::MainMenu || state == StateType::StarMap) && _actionsInState > 1;
    _actionsAway = isAtRest ? 0 : _actionsAway + 1;

    EXPECT_LT(_secondsWithoutOffer, MostSecondsWithoutOffer) << "The screen offers nothing to a pointer";
    EXPECT_LT(_actionsInState, MostActionsInOnePlace) << "Nothing leads out of " << ToString(state);
    EXPECT_LT(_actionsAway, MostActionsInOnePlace) << "Nothing leads back to the star map or the main menu";
}

std::optional<Offer> RandomPlayer::Choose(float buttons, float fields, float surfaces) {
    const auto weight = [&](Offer::Kind kind, const std::string& name) {
        _coverage.NoteOffer(name);
        const float share = kind == Offer::Button ? buttons : kind == Offer::Field ? fields : surfaces;
        return share * Appeal(name) / float(1 + _uses[name]);
    };
    const auto offer = Offers(Get<Gui::Interface>().Controls()).Pick(weight, _random);
    if (!offer) return std::nullopt;
    ++_uses[offer->Name];
    _coverage.NoteUse(offer->Name);
    _secondsWithoutOffer = 0;
    return offer;
}

int RandomPlayer::AnyPointer(int finger) {
    return _random.Percentage(_device == Device::Fingers ? 5 : 70) ? Hands::Mouse : finger;
}

Common::Vector2 RandomPlayer::AnyPlace() {
    const auto& screen = Get<Gui::Interface>().Controls();
    const float x = _random.NextFloat() * screen.Width();
    return {x, _random.NextFloat() * screen.Height()};
}
