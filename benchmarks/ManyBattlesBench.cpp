#include "main/Program.h"
#include "support/Figures.h"
#include "world/battle/CombatManager.h"
#include "world/states/GameStates.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

using Game::StateType;

namespace {

constexpr float FrameLength = 1 / 60.f;

// The whole game, from the main menu into quick battles and back.
class QuickBattles {
public:
    QuickBattles() { ShowFirstFrameOf(StateType::MainMenu); }

    void Start() {
        Get<Game::StartQuickBattleSignal>().Fire(false, "");
        ShowFirstFrameOf(StateType::QuickCombat);
    }

    void FightAndSurrender(int frames) {
        auto& scene = *Get<Services::SceneManager>().Find(Services::GameScene::Combat);
        auto& manager = scene.Get<Game::CombatManager>();
        manager.CreateShip(scene.Get<Game::CombatModel>().PlayerFleet.Ships().front());
        Wait(frames);
        manager.Surrender();
        ShowFirstFrameOf(StateType::MainMenu);
        Wait(5);
    }

    void Wait(int frames) {
        for (int i = 0; i < frames; ++i) _program.Frames().Step(FrameLength, Engine::FrameLoop::Drawing::Off);
    }

private:
    template <class T> T& Get() { return _program.Context().Get<T>(); }

    void ShowFirstFrameOf(StateType state) {
        while (Get<Game::StateMachine>().ActiveState() != state ||
               Get<Services::SceneManager>().State() != Services::SceneManagerState::Ready)
            Wait(1);
        // Without a screen the driver only queues a frame, and keeps its textures, until somebody reads the pixels.
        _program.Frames().Draw();
        _program.Window().Capture(_program.Frames().Canvas());
    }

    Main::Program _program{{.Width = 1600, .Height = 900}};
};

void FiftyBattles(benchmark::State& state) {
    const auto heap = [] { return static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd); };
    for (auto _ : state) {
        QuickBattles game;
        double afterSecond = 0;
        for (int battle = 1; battle <= 50; ++battle) {
            game.Start();
            game.FightAndSurrender(300);
            if (battle == 2) afterSecond = heap();
        }
        AtMost(SameMemory, "Battle: memory after fifty battles / after the second", heap() / afterSecond);
    }
}
BENCHMARK(FiftyBattles)->Iterations(1);

} // namespace
