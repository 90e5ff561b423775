#include "database/Database.h"
#include "database/records/Settings.h"
#include "engine/platform/NativeWindow.h"
#include "main/Program.h"
#include "support/Figures.h"
#include "world/battle/BattleSeed.h"
#include "world/battle/fleets/Fleets.h"
#include "world/battle/model/CombatModelBuilder.h"
#include "world/states/GameStates.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>

namespace {

// The processor time that the whole program has used. Without a graphics card, several threads draw.
double ProgramTime() {
    timespec time;
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

void Play(Main::Program& program, float seconds) {
    constexpr float FrameLength = 1 / 60.f;
    for (float time = 0; time < seconds; time += FrameLength)
        program.Frames().Step(FrameLength, Engine::FrameLoop::Drawing::Off);
}

// What the same picture costs, drawn again and again. The quickest turn counts, which other programs disturbed least.
double CostOfPicture(Main::Program& program) {
    constexpr int Turns = 12, Pictures = 8;
    auto& canvas = program.Frames().Canvas();
    program.Frames().Draw();
    program.Window().Capture(canvas); // Reading the pixels waits until everything is drawn.
    double least = 1e9;
    for (int turn = 0; turn < Turns; ++turn) {
        const double start = ProgramTime();
        for (int i = 0; i < Pictures; ++i) program.Window().Show(canvas);
        program.Window().Capture(canvas);
        least = std::min(least, ProgramTime() - start);
    }
    return least;
}

// A frame of a battle between two ships, as a ratio to one of the main menu.
void PictureOfABattle(benchmark::State& state) {
    auto rules = GameDatabase::CombatRules::Plain();
    rules.ShipSelection = GameDatabase::PlayerShipSelectionMode::ByOrder;
    double menu = 1e9, battle = 1e9;
    for (auto _ : state) {
        Main::Program program({.Width = 1600, .Height = 900});
        Play(program, 2);
        menu = std::min(menu, CostOfPicture(program));

        const auto& database = program.Context().Get<GameDatabase::Database>();
        auto& states = program.Context().Get<Game::GameStateFactory>();
        Game::CombatSetup setup;
        setup.PlayerFleet = Galaxy::Fleets::Common(40, 1, database);
        setup.EnemyFleet = Galaxy::Fleets::Common(40, 2, database);
        setup.Rules = &rules;
        program.Context().Get<Game::StateMachine>().LoadState(
            states.CreateCombatState(program.Context().Get<Game::CombatModelBuilder>().Build(setup), {},
                                     [&] { return states.CreateMainMenuState(); }));
        program.Context().Get<Game::BattleSeed>().Value = 1;
        Play(program, 4);
        battle = std::min(battle, CostOfPicture(program));
    }
    AtMost(1.8, "Picture: a frame of a battle / a frame of the main menu", battle / menu);
}
BENCHMARK(PictureOfABattle)->Iterations(3);

} // namespace
