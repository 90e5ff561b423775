#include "database/Database.h"
#include "database/records/Settings.h"
#include "engine/graphics/Canvas.h"
#include "engine/graphics/Material.h"
#include "engine/platform/NativeWindow.h"
#include "main/Program.h"
#include "services/ResourceLocator.h"
#include "support/Figures.h"
#include "world/battle/BattleSeed.h"
#include "world/battle/fleets/Fleets.h"
#include "world/battle/model/CombatModelBuilder.h"
#include "world/states/GameStates.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>
#include <string>
#include <vector>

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

// What the same picture costs, drawn again and again.
double CostOfPicture(Engine::NativeWindow& window, Engine::Canvas& canvas) {
    constexpr int Pictures = 4;
    const double start = ProgramTime();
    for (int i = 0; i < Pictures; ++i) window.Show(canvas);
    window.Capture(canvas); // Reading the pixels waits until everything is drawn.
    return ProgramTime() - start;
}

// The bare work of a battle's picture: the sheets of its backdrop lie over the whole window, one upon the other.
void DrawSheets(Main::Program& program, Engine::Canvas& canvas) {
    program.Window().Begin(canvas);
    canvas.UseScreen();
    const auto size = canvas.ScreenSize();
    float depth = 0;
    for (const auto* sheet : {"nebula_1", "stars_far", "stars"}) {
        const auto picture =
            program.Context().Get<Services::ResourceLocator>().GetSprite(std::string("Textures/Backgrounds/") + sheet);
        canvas.Draw(picture, {.Position = size / 2, .Size = {size.X, size.Y}},
                    {.Z = ++depth, .Material = &Engine::Material::Light()});
    }
}

// A frame of a battle between two ships. The battle and the bare work take turns, so that they share what disturbs the
// machine.
void PictureOfABattle(benchmark::State& state) {
    constexpr int Turns = 15;
    auto rules = GameDatabase::CombatRules::Plain();
    rules.ShipSelection = GameDatabase::PlayerShipSelectionMode::ByOrder;
    std::vector<double> ratios;
    for (auto _ : state) {
        Main::Program program({.Width = 1600, .Height = 900});
        Play(program, 2);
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
        program.Frames().Draw();

        Engine::Canvas sheets;
        DrawSheets(program, sheets);
        CostOfPicture(program.Window(), program.Frames().Canvas()); // The first frames send pictures to the card.
        CostOfPicture(program.Window(), sheets);
        for (int turn = 0; turn < Turns; ++turn) {
            const double battle = CostOfPicture(program.Window(), program.Frames().Canvas());
            ratios.push_back(battle / CostOfPicture(program.Window(), sheets));
        }
    }
    std::ranges::sort(ratios);
    AtMost(1.2, "Picture: a frame of a battle / three pictures over the whole window", ratios[ratios.size() / 2]);
}
BENCHMARK(PictureOfABattle)->Iterations(1);

} // namespace
