#include "world/exploration/ExplorationSceneManager.h"

#include "combat/collision/Impact.h"
#include "combat/effects/BattlePreloader.h"
#include "combat/factories/ShipFactory.h"
#include "combat/units/Scene.h"
#include "common/Trace.h"
#include "constructor/ship/CommonShip.h"
#include "constructor/stats/ShipBuilder.h"
#include "database/Database.h"
#include "database/records/Settings.h"
#include "gui/windows/GuiManager.h"
#include "services/Notices.h"
#include "services/scenes/Messenger.h"
#include "world/battle/model/FleetModel.h"
#include "world/exploration/ExplorationData.h"
#include "world/game/StateSignals.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/PlayerResources.h"
#include "world/player/skills/PlayerSkills.h"

#include <stdexcept>
#include <string>
#include <utility>

using Combat::UnitSide;
using Services::EventType;

namespace Galaxy {
namespace {

constexpr float ExitDelay = 5;        // seconds
constexpr float ThrustOverGround = 2; // times that of a battle, since finds lie some 200 metres apart

void Log(const char* event, int objectiveId) {
    Common::EngineLog().Log(event + std::to_string(objectiveId));
}

} // namespace

ExplorationSceneManager::ExplorationSceneManager(Engine::Context& scene)
    : _exploration(scene),
      _surface(scene),
      _database(scene),
      _fleet(scene),
      _resources(scene),
      _skills(scene),
      _scene(scene),
      _ships(scene),
      _preloader(scene),
      _windows(scene),
      _messenger(scene),
      _notices(scene),
      _exit(scene) {
    _subscriptions += scene.Get<Combat::ShipDestroyedSignal>().Subscribe([this](auto& ship) { OnShipDestroyed(ship); });
}

void ExplorationSceneManager::Initialize() {
    Listen();
    CreatePlayerShip();
    _objectives = _surface.CreateObjectives();
    _surface.CreateEnemies();
    _surface.CreateEnvironment();
}

void ExplorationSceneManager::Listen() {
    _subscriptions += _messenger.AddListener<EventType::Surrender>([this] { Exit(); });
    _subscriptions += _messenger.AddListener<EventType::KillAllEnemies>([this] { KillThemAll(); });
    _subscriptions += _messenger.AddListener<EventType::PlayerShipDocked>([this](int id) { OnPlayerDocked(id); });
    _subscriptions +=
        _messenger.AddListener<EventType::PlayerShipUndocked>([](int id) { Log("OnPlayerUndocked - ", id); });
    _subscriptions += _messenger.AddListener<EventType::ObjectiveDestroyed>([this](int id) {
        Log("OnObjectiveDestroyed - ", id);
        OnScanCompleted(id);
    });
}

void ExplorationSceneManager::CreatePlayerShip() {
    if (!_fleet.ExplorationShip()) throw std::logic_error("No ship was chosen for the exploration");

    auto builder = Game::ApplyPlayerSkills(_fleet.ExplorationShip()->CreateBuilder(), _skills);
    builder.Bonuses.VelocityMultiplier = builder.Bonuses.VelocityMultiplier * ThrustOverGround;
    const auto specification = std::make_shared<Constructor::ShipSpecification>(
        builder.Build(_database.Settings<GameDatabase::ShipSettings>()));
    _preloader.Load(*specification);
    _ships.CreatePlayerShip(specification, {}, static_cast<float>(_scene.Random().Next(360)));
}

void ExplorationSceneManager::Tick(float elapsedTime) {
    if (!_timeToExit) return;
    *_timeToExit -= elapsedTime;
    if (*_timeToExit <= 0) Exit();
}

void ExplorationSceneManager::OnShipDestroyed(const Combat::Ship& ship) {
    if (ship.Class() != Combat::UnitClass::Ship || ship.Side() != UnitSide::Player) return;
    if (!_timeToExit) _notices.Tell("$ExplorationShipLost"); // After the last objective nothing is left to do here.
    EndLanding();
    DelayedExit();
}

void ExplorationSceneManager::OnPlayerDocked(int objectiveId) {
    Log("OnPlayerDocked - ", objectiveId);
    if (!_objectives.contains(objectiveId)) return;
    _windows.OpenWindow("ScanningPanel", {}, [this, objectiveId](Gui::WindowExitCode code) {
        if (code == Gui::WindowExitCode::Ok) OnScanCompleted(objectiveId);
    });
}

void ExplorationSceneManager::OnScanCompleted(int objectiveId) {
    Log("OnScanCompleted- ", objectiveId);
    const auto pending = _objectives.extract(objectiveId);
    if (!pending) return;
    if (_objectives.empty()) DelayedExit();
    PayForLanding();
    ObjectiveCompleted.Fire(*pending.mapped());
    _exploration.Complete(objectiveId);

    const auto loot = _exploration.GetLoot(_exploration.Objectives().at(objectiveId));
    Player::Give(loot);
    _windows.OpenWindow("LootPanel", Gui::WindowArgs(loot));
}

void ExplorationSceneManager::PayForLanding() {
    if (std::exchange(_isPaid, true)) return;
    const auto& planet = _exploration.Site();
    _resources.TryConsumeFuel(planet.LandingFuel());
    _resources.TryPay(planet.LandingPrice());
    planet.OnExplorationStarted();
}

void ExplorationSceneManager::EndLanding() {
    PayForLanding();
    _exploration.Site().OnExplorationEnded();
}

void ExplorationSceneManager::KillThemAll() {
    for (const auto& ship : _scene.Ships())
        if (Combat::IsEnemy(ship->Side(), UnitSide::Player))
            ship->Affect({.Effects = Combat::CollisionEffect::Destroy}, nullptr);
}

void ExplorationSceneManager::DelayedExit() {
    if (!_timeToExit) _timeToExit = ExitDelay;
}

void ExplorationSceneManager::Exit() {
    if (std::exchange(_isOver, true)) return;
    EndLanding();
    _objectives.clear();
    _scene.Clear();
    _exit.Fire();
}

} // namespace Galaxy
