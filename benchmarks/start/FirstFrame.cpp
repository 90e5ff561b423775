// Starts the game as a player does and ends with the first frame in which the main menu can be seen.
#include "engine/controls/ControlTree.h"
#include "gui/Interface.h"
#include "main/Program.h"
#include "services/GameInfo.h"
#include "world/game/StateMachine.h"

#include <chrono>
#include <cstdlib>
#include <thread>

namespace {

bool ShowsMainMenu(Engine::Context& context) {
    if (context.Get<Game::StateMachine>().ActiveState() != Game::StateType::MainMenu) return false;
    const auto isCover = [](const Engine::Control* control) {
        return control->Name() == "Cover" && control->IsShown();
    };
    for (const auto* scene : context.Get<Gui::Interface>().Controls().Children())
        for (const auto* window : scene->Children())
            if (std::ranges::any_of(window->Children(), isCover)) return false;
    return true;
}

} // namespace

int main() {
    using Clock = std::chrono::steady_clock;
    Main::Program program({.Title = Services::GameName});
    for (auto last = Clock::now(); !ShowsMainMenu(program.Context());) {
        const auto now = Clock::now();
        program.Step(std::chrono::duration<float>(now - last).count());
        last = now;
        std::this_thread::sleep_until(now + std::chrono::microseconds(16667));
    }
    std::_Exit(0); // what the end costs is another question
}
