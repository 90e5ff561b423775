#include "main/Program.h"
#include "world/game/battle/CombatManager.h"
#include "world/game/GameStates.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

#include <chrono>
#include <memory>

using Game::StateType;

namespace {

constexpr float FrameLength = 1 / 60.f;

// Loading may use other threads, so this takes the time on the wall.
double WallSeconds(const auto& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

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

// From the press that starts a battle to its first frame, as a ratio to the way from the start to the main menu. At
// most 1.
void BattleStart(benchmark::State& state) {
    double toMenu = 0, toBattle = 0;
    for (auto _ : state) {
        std::unique_ptr<QuickBattles> game;
        toMenu += WallSeconds([&] { game = std::make_unique<QuickBattles>(); });
        game->Wait(60);
        toBattle += WallSeconds([&] { game->Start(); });
    }
    state.counters["ratio"] = toBattle / toMenu;
    state.counters["ms"] = 1000 * toBattle / static_cast<double>(state.iterations());
}
BENCHMARK(BattleStart)->Iterations(5);

// The heap after fifty battles, as a ratio to the heap after the second. Near 1.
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
        state.counters["ratio"] = heap() / afterSecond;
        state.counters["grown KB"] = (heap() - afterSecond) / 1024;
    }
}
BENCHMARK(FiftyBattles)->Iterations(1);

} // namespace
