#include "database/Database.h"
#include "editor/panels/ShipStatsPanel.h"
#include "editor/view/DraggedComponent.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/Interface.h"
#include "main/Program.h"
#include "support/Figures.h"
#include "support/FindShown.h"
#include "support/Seconds.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/states/GameStates.h"

#include <benchmark/benchmark.h>

#include <cmath>
#include <deque>

using namespace ShipEditor;

namespace {

constexpr int Titan = 55; // a build
constexpr int ArmorPlate = 1;

// The whole game with a full titan in its editor.
class EditedTitan {
public:
    EditedTitan() {
        for (int i = 0; i < 120; ++i) Frame();
        const auto ship =
            std::make_shared<Constructor::CommonShip>(*Database().Find<GameDatabase::ShipBuild>(Titan), Database());
        auto& states = Get<Game::GameStateFactory>();
        Get<Game::StateMachine>().LoadState(
            states.CreateShipEditorState(ship, Game::EditorMode::Game, states.CreateMainMenuState()));
        for (int i = 0; i < 30; ++i) Frame();
    }

    template <class T> T& Get() { return _program.Context().Get<T>(); }
    template <class T> T& Find(std::string_view name) {
        return dynamic_cast<T&>(*FindShown(Get<Gui::Interface>().Controls(), name));
    }
    GameDatabase::Database& Database() { return Get<GameDatabase::Database>(); }

    // Everything up to the filled canvas. The software renderer behind it would drown the rest.
    void Frame() {
        _program.Frames().Step(1 / 60.f, Engine::FrameLoop::Drawing::Off);
        _program.Frames().Draw();
    }

    // Lists so many kinds of armour in one group.
    void ListKinds(int count) {
        auto& stock = Get<Player::PlayerInventory>().Components;
        stock.Clear();
        for (int i = 0; i < count; ++i) {
            auto& kind = _kinds.emplace_back(*Database().Find<GameDatabase::Component>(ArmorPlate));
            kind.Id = 100000 + i;
            stock.Add(Constructor::ComponentInfo(kind), 1);
        }
        auto& panel = Find<Engine::Control>("ComponentList");
        panel.SetActive(false);
        panel.SetActive(true);
        Frame();
        if (auto* group = FindShown(panel, "Group")) dynamic_cast<Engine::Button&>(*group).OnClick();
        Frame();
    }

private:
    std::deque<GameDatabase::Component> _kinds;
    Main::Program _program{{.Width = 1600, .Height = 900}};
};

// A frame in which a dragged component reaches another cell, as a ratio to a frame at rest.
void EditorFrameWhileDragging(benchmark::State& state) {
    constexpr int framesInARow = 30;
    EditedTitan editor;
    auto& dragged = editor.Find<DraggedComponent>("Dragged");
    const auto& stats = editor.Find<ShipStatsPanel>("ShipStats");
    const auto center = editor.Find<Engine::Control>("Room").ScreenArea().Center();
    const Constructor::ComponentInfo plate(*editor.Database().Find<GameDatabase::Component>(ArmorPlate));
    const int calculatedBefore = stats.TimesCalculated();

    double dragging = 0, resting = 0;
    for (auto _ : state) {
        dragging += Seconds([&] {
            Engine::PointerEvent event{.Position = center};
            dragged.Lift({plate}, event);
            for (int i = 0; i < framesInARow; ++i) {
                dragged.MoveTo(center + Common::Vector2{std::cos(float(i)), std::sin(float(i))} * 150);
                editor.Frame();
            }
            dragged.Drop(std::nullopt);
        });
        resting += Seconds([&] {
            for (int i = 0; i < framesInARow; ++i) editor.Frame();
        });
    }
    AtMost(1.5, "Editor: a frame while a part is dragged over a titan / a frame at rest", dragging / resting);
    AtMost(0, "Editor: stats calculated meanwhile", stats.TimesCalculated() - calculatedBefore);
}
BENCHMARK(EditorFrameWhileDragging)->Iterations(20);

// Scrolling through 5,000 kinds of components, as a ratio to scrolling through 100.
void EditorListScrolled(benchmark::State& state) {
    constexpr int rows = 80, rowHeight = 88;
    EditedTitan editor;
    const auto scroll = [&](int kinds) {
        editor.ListKinds(kinds);
        auto& list = editor.Find<Engine::ScrollView>("List");
        return Seconds([&] {
            for (int row = 0; row < rows; ++row) {
                list.SetPosition(Engine::Axis::Vertical, float(row * rowHeight));
                editor.Frame();
            }
        });
    };

    double many = 0, few = 0;
    for (auto _ : state) {
        many += scroll(5000);
        few += scroll(100);
    }
    AtMost(SameCost, "Editor: scrolling through 5,000 kinds of parts / through 100", many / few);
}
BENCHMARK(EditorListScrolled)->Iterations(5);

} // namespace
