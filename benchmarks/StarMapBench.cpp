#include "engine/platform/NativeWindow.h"
#include "main/Program.h"
#include "services/ResourceLocator.h"
#include "services/scenes/SceneManager.h"
#include "session/SessionData.h"
#include "support/Figures.h"
#include "support/Seconds.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/starmap/camera/MapNavigator.h"
#include "world/starmap/GalaxyFilter.h"
#include "world/starmap/GalaxyMap.h"
#include "world/starmap/MapUnits.h"

#include <benchmark/benchmark.h>

using namespace Galaxy;
using Common::Vector2;
using Services::GameScene;

namespace {

// The whole game with the star map's scene loaded.
class OpenMap {
public:
    OpenMap() {
        Run(120);
        Get<Services::SceneManager>().Load(std::array{GameScene::CommonGui, GameScene::StarMap});
        Run(30);
    }

    template <class T> T& Get() { return _program.Context().Get<T>(); }
    template <class T> T& OfScene() { return Get<Services::SceneManager>().Find(GameScene::StarMap)->Get<T>(); }

    void Run(int frames) {
        for (int i = 0; i < frames; ++i) _program.Frames().Step(1 / 60.f, Engine::FrameLoop::Drawing::Off);
    }

    // Those of the map itself. The windows over it have about thirty more, however many stars there are.
    int DrawCalls() {
        Scroll(1, {});
        Get<Engine::NativeWindow>().Show(Canvas);
        return Get<Engine::NativeWindow>().Calls();
    }

    void Explore(Vector2 center, float radius) {
        const Vector2 reach{radius, radius};
        for (const auto star : Get<StarMap>().GetVisibleStars(center - reach, center + reach)) star.SetVisited();
    }

    // The map's own frames up to the filled canvas, while it is dragged. The software renderer would drown the rest.
    double Scroll(int frames, Vector2 step) {
        auto& map = OfScene<GalaxyMap>();
        auto& navigator = OfScene<MapNavigator>();
        return Seconds([&] {
            for (int i = 0; i < frames; ++i) {
                navigator.OnMove(step);
                map.Tick(1 / 60.f);
                Canvas.Begin(1600, 900);
                map.Draw(Canvas);
            }
        });
    }

    Engine::Canvas Canvas;

private:
    Main::Program _program{{.Width = 1600, .Height = 900}};
};

// Scrolling over explored space a million stars from home, as a ratio to the same at home.
void StarMapFarFromHome(benchmark::State& state) {
    constexpr int frames = 300;
    OpenMap game;
    const auto scrollAt = [&](int starId) {
        const auto star = game.Get<StarMap>().GetStarById(starId);
        game.Explore(star.Position(), 40);
        game.OfScene<MapNavigator>().SetFocus(PositionOnMap(star));
        game.OfScene<MapNavigator>().MoveImmediately();
        game.Run(1);
        return game.Scroll(frames, {0.4f, 0.1f});
    };

    double distant = 0, home = 0;
    for (auto _ : state) {
        distant += scrollAt(1'000'000);
        home += scrollAt(0);
    }
    AtMost(1.2, "Star map: scrolling a million stars from home / at home", distant / home);
}
BENCHMARK(StarMapFarFromHome)->Iterations(5);

// The galaxy view of 20,000 visited stars with all filters on, as a ratio to one bare sprite for each star that it
// shows.
void GalaxyViewOfALongGame(benchmark::State& state) {
    constexpr int frames = 200;
    OpenMap game;
    auto& stars = game.Get<StarMap>();
    for (int id = 0; id < 20'000; ++id) stars.GetStarById(id).SetVisited();
    auto& filter = game.Get<GalaxyFilter>();
    filter.ShowBosses = filter.ShowStores = filter.ShowArenas = filter.ShowBookmarks = true;
    game.Get<Player::MotherShip>().SetViewMode(Player::ViewMode::GalaxyMap);
    game.Run(180);

    const auto view = game.OfScene<GalaxyMap>().View();
    std::vector<Vector2> dots;
    for (const auto star : stars.GetVisibleStars(view.ToWorld({}) / DistanceBetweenStars,
                                                 view.ToWorld(view.ScreenSize) / DistanceBetweenStars))
        dots.push_back(PositionOnMap(star));
    const auto dot = game.Get<Services::ResourceLocator>().GetSprite("Textures/Effects/glow");

    double map = 0, bare = 0;
    for (auto _ : state) {
        map += game.Scroll(frames, {});
        bare += Seconds([&] {
            for (int i = 0; i < frames; ++i) {
                game.Canvas.Begin(1600, 900);
                game.Canvas.Use(view.WorldCamera());
                for (const auto position : dots) game.Canvas.Draw(dot, {position, 0, 4});
            }
        });
    }
    AtMost(3, "Star map: the galaxy view of 20,000 visited stars / its dots as bare sprites", map / bare);
    AtMost(40, "Star map: draw calls of that view", game.DrawCalls());
}
BENCHMARK(GalaxyViewOfALongGame)->Iterations(10);

} // namespace
