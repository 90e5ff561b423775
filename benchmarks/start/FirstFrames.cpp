// Starts the game as a player does, and then a quick battle. It prints three moments of the steady clock, in seconds:
// the first frame of the main menu, the press that starts the battle, and the battle's first frame.
#include "engine/controls/ControlTree.h"
#include "gui/Interface.h"
#include "main/Program.h"
#include "services/GameInfo.h"
#include "services/scenes/SceneManager.h"
#include "world/states/GameStates.h"

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <thread>

namespace {

using Clock = std::chrono::steady_clock;
using Game::StateType;

double Now() {
    return std::chrono::duration<double>(Clock::now().time_since_epoch()).count();
}

// Whether that state's scenes are built and the loading screen no longer covers them.
bool Shows(Engine::Context& context, StateType state) {
    if (context.Get<Game::StateMachine>().ActiveState() != state) return false;
    if (context.Get<Services::SceneManager>().State() != Services::SceneManagerState::Ready) return false;
    const auto isCover = [](const Engine::Control* control) {
        return control->Name() == "Cover" && control->IsShown();
    };
    for (const auto* scene : context.Get<Gui::Interface>().Controls().Children())
        for (const auto* window : scene->Children())
            if (std::ranges::any_of(window->Children(), isCover)) return false;
    return true;
}

void PlayUntil(Main::Program& program, const auto& isDone) {
    constexpr std::chrono::microseconds FrameLength(16667);
    for (auto last = Clock::now();;) {
        const auto now = Clock::now();
        program.Step(std::chrono::duration<float>(now - last).count());
        if (isDone()) break;
        last = now;
        std::this_thread::sleep_until(now + FrameLength);
    }
}

// Without a screen the driver only queues a frame, until somebody reads its pixels.
double FirstFrameOf(Main::Program& program, StateType state) {
    PlayUntil(program, [&] { return Shows(program.Context(), state); });
    program.Window().Capture(program.Frames().Canvas());
    return Now();
}

} // namespace

int main() {
    Main::Program program({.Title = Services::GameName});
    const double menu = FirstFrameOf(program, StateType::MainMenu);
    PlayUntil(program, [&] { return Now() > menu + 0.5; });
    program.Window().Capture(program.Frames().Canvas()); // The menu's frames are not to count for the battle.

    const double press = Now();
    program.Context().Get<Game::StartQuickBattleSignal>().Fire(false, "");
    const double battle = FirstFrameOf(program, StateType::QuickCombat);
    std::printf("moments %f %f %f\n", menu, press, battle);
    std::fflush(stdout);
    std::_Exit(0); // What the end costs is another question.
}
