#pragma once

#include "common/Signal.h"
#include "engine/Context.h"
#include "engine/FrameLoop.h"
#include "engine/platform/FileLock.h"
#include "engine/platform/NativeWindow.h"
#include "main/CommandLine.h"

namespace Game {
class TimeSource;
}

namespace Main {

// What the program is composed of, in the order in which it works.
void AddServices(Engine::Context& context);
void AddGame(Engine::Context& context);
void AddScenes(Engine::Context& context);

// The game with its window. Tests take its frames by hand.
class Program {
public:
    // Without a calendar, the date comes from the time service. It throws if the game is running already, because the
    // two would write over each other's saves.
    explicit Program(const Engine::NativeWindow::Settings& window, const CommandLine& commandLine = {},
                     Game::TimeSource* calendar = nullptr);
    ~Program();

    void Run() { _frames.Run(); }
    void Step(float seconds) { _frames.Step(seconds); }

    Engine::NativeWindow& Window() { return _window; }
    Engine::FrameLoop& Frames() { return _frames; }
    Engine::Context& Context() { return _context; }

private:
    void CheckIfAlone();
    void Listen();

    Engine::FileLock _lock;
    Engine::NativeWindow _window;
    Engine::Context _context;
    Engine::FrameLoop _frames;
    Common::Subscriptions _subscriptions;
};

} // namespace Main
