#include "main/robot/Pilot.h"

#include "combat/ai/AiManager.h"
#include "combat/ai/Controller.h"
#include "combat/ai/ControllerFactory.h"
#include "combat/ships/Controls.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "constructor/ship/CommonShip.h"
#include "constructor/stats/ShipSpecification.h"
#include "engine/Context.h"
#include "engine/FrameLoop.h"
#include "gui/windows/GuiManager.h"
#include "main/robot/Clock.h"
#include "services/scenes/SceneManager.h"
#include "world/battle/BattleSignals.h"
#include "world/battle/CombatManager.h"
#include "world/battle/model/CombatModel.h"
#include "world/game/time/GameTime.h"

#include <algorithm>

namespace Robot {
namespace {

using Game::ShipStatus;

constexpr std::size_t ShipsTakingTurns = 3;
constexpr float StepTime = 0.04f; // seconds
constexpr float Patience = 300;   // seconds in which no ship falls

std::string Describe(const Game::FleetModel& fleet) {
    std::string text;
    for (const auto& ship : fleet.Ships()) {
        const int size = std::max(static_cast<int>(ship.ShipData()->Model().SizeClass()), 0);
        if (!text.empty()) text += ' ';
        text += "FDCBTS"[size] + std::to_string(ship.ShipData()->Experience().Level());
    }
    return text;
}

// Takes back every thrust of the autopilot, which must not take that for the player's order.
class Anchor : public Combat::Controller {
public:
    using Controller::Controller;

    void Update(float, const Combat::AiOptions&) override {
        auto& controls = _ship.Controls();
        const bool wasChanged = controls.DataChanged;
        controls.SetThrottle(0);
        controls.DataChanged = wasChanged;
    }
};

int Fallen(const Game::CombatModel& model) {
    return model.PlayerFleet.Count(ShipStatus::Destroyed) + model.EnemyFleet.Count(ShipStatus::Destroyed);
}

} // namespace

bool Pilot::IsBattleReady() const {
    auto* scene = _game.Get<Services::SceneManager>().Find(Services::GameScene::Combat);
    return scene && !scene->Get<Game::CombatManager>().IsOver() &&
           _game.Get<Services::SceneManager>().State() == Services::SceneManagerState::Ready;
}

Battle Pilot::Fight() {
    auto& scene = *_game.Get<Services::SceneManager>().Find(Services::GameScene::Combat);
    auto& manager = scene.Get<Game::CombatManager>();
    auto& model = scene.Get<Game::CombatModel>();
    Battle battle{.Fleet = Describe(model.PlayerFleet), .Enemies = Describe(model.EnemyFleet)};

    // The battle stands still while this window is open.
    auto& selection = *_game.Get<Gui::GuiManager>().FindWindow("ShipSelection");
    bool isAskedForShip = selection.IsVisible();
    const auto asking = scene.Get<Game::ShipSelectionRequestedSignal>().Subscribe([&] { isAskedForShip = true; });
    const Game::ShipInfo* flown = nullptr;
    float time = 0, lastFall = 0;
    for (int fallen = 0; !manager.IsOver(); time += StepTime) {
        if (std::exchange(isAskedForShip, false)) {
            manager.CreateShip(ChooseShip(model.PlayerFleet));
            selection.Close(Gui::WindowExitCode::Ok);
        }
        if (const auto* ship = model.PlayerFleet.LastActivated(); ship != flown && ship->ShipUnit()) {
            flown = ship;
            battle.LargestFlown = std::max(battle.LargestFlown, ship->ShipData()->Model().SizeClass());
            const auto autopilot = scene.Get<Combat::ControllerFactory>().CreateAutopilotController();
            if (!_beginner && !ship->ShipSpecification().Stats.Autopilot())
                scene.Get<Combat::AiManager>().Add(autopilot(*ship->ShipUnit()));
            if (_isStill) scene.Get<Combat::AiManager>().Add(std::make_unique<Anchor>(*ship->ShipUnit()));
        }

        battle.IsWon = model.IsVictory();
        battle.ShipsLost = model.PlayerFleet.Count(ShipStatus::Destroyed);
        if (std::exchange(fallen, Fallen(model)) != Fallen(model)) lastFall = time;
        battle.IsStalemate = time - lastFall > Patience;
        battle.IsStalemate ? manager.Surrender() : Step(scene);
    }
    battle.Seconds = static_cast<int>(time);
    ++_battles;
    return battle;
}

Game::ShipInfo& Pilot::ChooseShip(Game::FleetModel& fleet) const {
    if (fleet.LastActivated() || _beginner) return *fleet.AnyAvailableShip();
    return fleet.Ships()[_battles % std::min(fleet.Ships().size(), ShipsTakingTurns)];
}

// This is a frame of the battle's scene alone. The windows and the worker's thread would cost more than the battle.
void Pilot::Step(Engine::Context& scene) {
    auto& time = _game.Get<Engine::Time>();
    _clock.Advance(StepTime);
    time.Advance(StepTime);
    if (_beginner) _beginner->Act(scene.Get<Combat::Scene>());
    while (time.TakeFixedStep()) scene.FixedTick();
    scene.Tick(time.Elapsed());
    _game.Get<Game::GameTime>().Tick(time.Elapsed());
    _game.Get<Engine::CanvasShowingSignal>().Fire();
}

} // namespace Robot
