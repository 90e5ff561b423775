#include "combat/ai/classic/Computer.h"
#include "combat/ai/input/PlayerInput.h"
#include "combat/Shipyard.h"
#include "engine/controls/ControlTree.h"
#include "engine/TestWindow.h"
#include "services/InputActions.h"

#include <gtest/gtest.h>
#include <SDL_events.h>

#include <algorithm>
#include <cstdlib>
#include <memory>
#include <optional>
#include <vector>

using namespace Combat;

namespace {

// The software renderer's own threads synchronize in ways that the thread sanitizer can't see, so it would now and then
// report races among them. With this the renderer draws on the calling thread.
[[maybe_unused]] const int rendererWithoutThreads = setenv("LP_NUM_THREADS", "0", 1);

// Passes the frames on to a battle, and drops it between two of them, as the game does with a scene.
struct BattleSlot : Engine::Service {
    explicit BattleSlot(Engine::Context&) {}
    void FixedTick() override {
        if (Battle) Battle->FixedTick();
    }
    void Tick(float elapsedTime) override {
        if (Battle) Battle->Tick(elapsedTime);
    }
    void BetweenFrames() override {
        if (IsOver) Battle.reset();
    }
    void Draw(Engine::Canvas& canvas) override {
        if (Battle) Battle->Draw(canvas);
    }

    std::optional<Engine::Context> Battle;
    bool IsOver = false;
};

struct BattleOnTheFrameLoop : testing::Test {
    BattleOnTheFrameLoop() {
        AddBattleSurroundings(Program, Content());
        Program.Add<Services::KeyBindingsChangedSignal>();
        Program.Add<Services::MouseEnabledSignal>();
        Program.Initialize();
        Frames.Add<BattleSlot>();
        Frames.Initialize();

        Screen.Resize({1600, 900});
        auto& battle = Slot().Battle.emplace(&Frames);
        battle.Refer(Settings);
        AddPlayerInput(battle, Screen);
        AddBattleServices(battle);
        battle.Initialize();
    }
    ~BattleOnTheFrameLoop() override { Slot().Battle.reset(); }

    BattleSlot& Slot() { return Frames.Get<BattleSlot>(); }

    void Run(int frames) {
        for (int i = 0; i < frames; ++i) Loop.Step(0.05f);
    }
    static void Key(SDL_Scancode key, Uint32 type) {
        SDL_Event event{.key = {.type = type, .keysym = {.scancode = key}}};
        SDL_PushEvent(&event);
    }

    SceneSettings Settings{.Seed = 1};
    ServicesContext Program;
    Engine::Context Frames{&Program};
    Engine::FrameLoop Loop{Engine::TestWindow(), Frames};
    Engine::ControlTree Screen{Frames.Get<Engine::Input>()};
};

TEST_F(BattleOnTheFrameLoop, PilotsDronesAndThePlayerShareItAndItEndsInMidFight) {
    auto& scene = Slot().Battle->Get<Scene>();
    auto& ships = Slot().Battle->Get<ShipFactory>();
    scene.Camera = {{10, 0}, 20};
    const auto carrier = std::make_shared<Shipyard::Specification>(Shipyard::FindSpecification([](const auto& ship) {
        return ship.Stats.ShipModel().ShipType == GameDatabase::ShipType::Common && !ship.DroneBays.empty() &&
               !ship.Platforms.empty();
    }));
    const std::weak_ptr player = ships.CreatePlayerShip(carrier, {}, 0);
    ships.CreateEnemyShip(carrier, {14, 4}, 180, 100);
    const auto classic = [](Ship& ship) { return std::make_unique<Classic::Computer>(ship, 100, false); };
    ships.CreateShip(carrier, classic, UnitSide::Enemy, {14, -4}, 180);
    player.lock()->Stats().Performance.emplace();

    Key(SDL_SCANCODE_W, SDL_KEYDOWN);
    Run(10);
    EXPECT_EQ(player.lock()->Controls().Throttle(), 1);
    Key(SDL_SCANCODE_W, SDL_KEYUP);
    Run(50);
    EXPECT_EQ(player.lock()->Controls().Throttle(), 0);
    EXPECT_TRUE(std::ranges::any_of(scene.Ships(), [](const auto& ship) { return ship->Is(UnitClass::Drone); }));
    const auto taken = *player.lock()->Stats().Performance;
    EXPECT_GT(taken.TotalArmorDamageReceived + taken.TotalShieldDamageReceived, 0);

    const std::vector<std::weak_ptr<Unit>> units(scene.Units().begin(), scene.Units().end());
    Slot().IsOver = true;
    Run(3);
    EXPECT_TRUE(std::ranges::all_of(units, [](const auto& unit) { return unit.expired(); }));
}

} // namespace
