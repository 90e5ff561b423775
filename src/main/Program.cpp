#include "main/Program.h"

#include "engine/Guard.h"
#include "services/Application.h"
#include "services/GameInfo.h"
#include "services/scenes/SceneManager.h"
#include "services/text/Localization.h"
#include "world/game/saves/GameDataManager.h"
#include "world/game/time/TimeSource.h"
#include "world/states/GameStates.h"

#include <stdexcept>

namespace Main {

Program::Program(const Engine::NativeWindow::Settings& window, const CommandLine& commandLine,
                 Game::TimeSource* calendar)
    : _window(window),
      _frames(_window, _context) {
    _context.Refer(_window);
    if (calendar) _context.Refer(*calendar);
    AddServices(_context);
    if (!commandLine.EditorFolder) CheckIfAlone(); // The editor of mods has no game to save.
    AddGame(_context);
    AddScenes(_context);
    Listen();
    _context.Initialize();

    auto& states = _context.Get<Game::GameStateFactory>();
    const auto& folder = commandLine.EditorFolder;
    _context.Get<Game::StateMachine>().LoadState(folder ? states.CreateEditorInitializationState(*folder)
                                                        : states.CreateInitializationState());
}

Program::~Program() {
    Engine::Guard([this] { _context.Get<Game::StateMachine>().Clear(); }); // A battle may leave something to save.
    _context.Get<Game::GameDataManager>().SaveForTheLastTime();
    auto& scenes = _context.Get<Services::SceneManager>();
    scenes.Load({});
    scenes.BetweenFrames();
    _context.Clear(); // services may use clocks and queues of the frame loop to the last
}

void Program::CheckIfAlone() {
    if (_lock.TryTake(Services::DataFolder() / "savegame.lock")) return;
    auto& texts = _context.Get<Services::Localization>();
    texts.Initialize();
    const auto reason = texts.GetString("$AlreadyRunning");
    _context.Clear();
    throw std::runtime_error(reason);
}

void Program::Listen() {
    _subscriptions += _context.Get<Game::QuitSignal>().Subscribe([this] { _frames.Quit(); });
    _subscriptions += _window.CloseRequested().Subscribe([this] { _frames.Quit(); });
    _subscriptions += _window.FocusChanged().Subscribe(
        [this](bool focused) { _context.Get<Services::Application>().OnFocusChanged(focused); });
    _subscriptions += _window.BackgroundChanged().Subscribe(
        [this](bool inBackground) { _context.Get<Services::Application>().OnBackgroundChanged(inBackground); });
    _subscriptions += _context.Get<Services::GamePausedSignal>().Subscribe(
        [this](bool isPaused) { _window.SetKeepsScreenOn(!isPaused); });
}

} // namespace Main
