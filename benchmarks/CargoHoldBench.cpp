#include "database/Database.h"
#include "database/records/Components.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/Interface.h"
#include "gui/windows/GuiManager.h"
#include "main/Program.h"
#include "services/scenes/SceneManager.h"
#include "support/Figures.h"
#include "support/FindShown.h"
#include "support/Seconds.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/markets/InventoryFactory.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <deque>
#include <stdexcept>

namespace {

constexpr int ArmorPlate = 1;

// The whole game with the star map's scene. No campaign is started, because its story would open dialogs.
class LoadedHold {
public:
    LoadedHold() {
        Frames(120);
        Get<Gui::GuiManager>().CloseAllWindows();
        const Services::GameScene scenes[] = {Services::GameScene::CommonGui, Services::GameScene::StarMap};
        Get<Services::SceneManager>().Load(scenes);
        Frames(60);
    }
    ~LoadedHold() { Get<Player::PlayerInventory>().Components.Clear(); } // The made-up kinds must not be saved.

    template <class T> T& Get() { return _program.Context().Get<T>(); }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) _program.Frames().Step(1 / 60.f, Engine::FrameLoop::Drawing::Off);
    }
    void Open() {
        Get<Gui::GuiManager>().OpenWindow("CargoHold");
        if (!Get<Gui::GuiManager>().FindWindow("CargoHold")->IsVisible()) throw std::logic_error("The hold is closed");
        Frames(1);
    }

    void Fill(int kinds) {
        auto& stock = Get<Player::PlayerInventory>().Components;
        stock.Clear();
        for (int i = 0; i < kinds; ++i) {
            auto& kind = _kinds.emplace_back(*Get<GameDatabase::Database>().Find<GameDatabase::Component>(ArmorPlate));
            kind.Id = 100000 + i * 7919 % kinds; // out of order
            stock.Add(Constructor::ComponentInfo(kind), 1);
        }
    }

private:
    std::deque<GameDatabase::Component> _kinds;
    Main::Program _program{{.Width = 1600, .Height = 900}};
};

// Opening a hold of 5,000 kinds, as a ratio to opening one of 100 plus making and sorting the 5,000 products.
void CargoHoldOpened(benchmark::State& state) {
    LoadedHold game;
    double many = 0, bare = 0;
    for (auto _ : state) {
        game.Fill(100);
        game.Open();
        bare += Seconds([&] { game.Open(); });
        game.Fill(5000);
        game.Open();
        many += Seconds([&] { game.Open(); });
        bare += Seconds([&] {
            auto products = game.Get<Player::InventoryFactory>().CreateCargoHoldInventory()->Items();
            std::ranges::stable_sort(
                products, {}, [](const auto& product) -> auto& { return product.Type().Id(); });
        });
    }
    AtMost(SameCost, "Cargo hold: opening 5,000 kinds / opening 100, plus one sort of 5,000", many / bare);
}
BENCHMARK(CargoHoldOpened)->Iterations(10);

// Scrolling through 5,000 kinds, as a ratio to scrolling through 100.
void CargoHoldScrolled(benchmark::State& state) {
    constexpr int rows = 80, rowHeight = 104;
    LoadedHold game;
    const auto scroll = [&](int kinds) {
        game.Fill(kinds);
        game.Open();
        auto& list = dynamic_cast<Engine::ScrollView&>(*FindShown(game.Get<Gui::Interface>().Controls(), "ItemList"));
        return Seconds([&] {
            for (int row = 0; row < rows; ++row) {
                list.SetPosition(Engine::Axis::Vertical, float(row * rowHeight));
                game.Frames(1);
            }
        });
    };

    double many = 0, few = 0;
    for (auto _ : state) {
        many += scroll(5000);
        few += scroll(100);
    }
    AtMost(SameCost, "Cargo hold: scrolling through 5,000 kinds / through 100", many / few);
}
BENCHMARK(CargoHoldScrolled)->Iterations(5);

} // namespace
