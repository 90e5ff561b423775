#include "world/battle/CombatManager.h"

#include "combat/effects/EffectFactory.h"
#include "combat/effects/Sounds.h"
#include "combat/effects/triggers/SoundTriggers.h"
#include "combat/effects/triggers/VisualTriggers.h"
#include "combat/factories/ShipFactory.h"
#include "combat/factories/SpaceObjectFactory.h"
#include "combat/units/Scene.h"
#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/records/Settings.h"
#include "services/scenes/Messenger.h"
#include "world/battle/scene/BattleSounds.h"
#include "world/battle/scene/Scenery.h"
#include "world/game/StateSignals.h"

#include <algorithm>

using Combat::ConditionType;
using Combat::UnitSide;
using GameDatabase::PlayerShipSelectionMode;
using GameDatabase::TimeOutMode;
using Services::EventType;

namespace Game {
namespace {

constexpr float ArrivalDistance = 40; // from the nearest foe
constexpr float RetreatTime = 7;      // seconds

bool IsRetreating(const Combat::Ship& ship) {
    return std::ranges::any_of(ship.Effects(), [](const auto& effect) {
        return dynamic_cast<const Combat::ShipRetreatEffect*>(effect.get()) != nullptr;
    });
}

} // namespace

CombatManager::CombatManager(Engine::Context& scene)
    : _model(scene),
      _database(scene),
      _scene(scene),
      _ships(scene),
      _objects(scene),
      _effects(scene),
      _sounds(scene),
      _messenger(scene),
      _selectShip(scene),
      _exit(scene) {
    _subscriptions += scene.Get<Combat::ShipCreatedSignal>().Subscribe([this](auto& ship) { OnShipCreated(ship); });
    _subscriptions +=
        scene.Get<Combat::ShipDestroyedSignal>().Subscribe([this](auto& ship) { _model.OnShipLeft(ship); });
}

void CombatManager::Initialize() {
    Common::EngineLog().Log("OnCombatStarted");

    const auto& rules = _model.Rules;
    const int enemyLevel = _database.Settings<GameDatabase::GalaxySettings>().EnemyLevel(rules.StarLevel);
    if (!rules.Rules->DisableAsteroids)
        ScatterAsteroids(_scene, _objects, Constructor::Experience::LevelToPowerMultiplier(enemyLevel));
    if (!rules.Rules->DisablePlanet) PlacePlanet(_scene, _objects);

    // The first enemy comes with the first tick, as in every battle.
    const auto enemies = _model.EnemyFleet.Ships();
    for (int i = 1; i < rules.InitialEnemyShips && i < std::ssize(enemies); ++i) CreateShip(enemies[i]);
}

void CombatManager::Tick(float elapsedTime) {
    if (_isOver) return;
    const auto hasWaited = [=](float& time) {
        time += elapsedTime;
        if (time <= CallInDelay) return false;
        time = 0;
        return true;
    };

    // The fleet is asked about the player's ship, because one that was just chosen is not in the scene yet.
    if (!Combat::IsActive(_scene.EnemyShip())) {
        if (hasWaited(_timeWithoutEnemy)) SendNextEnemy();
    } else if (_model.PlayerFleet.Count(ShipStatus::Active) == 0) {
        if (hasWaited(_timeWithoutPlayer)) SendNextPlayerShip();
    }
}

void CombatManager::SendNextEnemy() {
    if (auto* ship = _model.EnemyFleet.AnyAvailableShip()) return CreateShip(*ship);
    EndForLackOfShips();
}

void CombatManager::SendNextPlayerShip() {
    if (IsPlayerDefeated()) return EndForLackOfShips();
    if (CanChooseShip(_model.Rules.ShipSelection)) return _selectShip.Fire();
    CreateShip(*_model.PlayerFleet.AnyAvailableShip());
}

bool CombatManager::IsPlayerDefeated() const {
    const auto* ship = _scene.PlayerShip();
    const bool hasLostShip = ship && ship->State() == Combat::UnitState::Destroyed;
    return (hasLostShip && _model.Rules.ShipSelection == PlayerShipSelectionMode::OnlyOneShip) ||
           !_model.PlayerFleet.IsAnyShipLeft();
}

void CombatManager::EndForLackOfShips() {
    Common::EngineLog().Log("No more ships");
    Exit();
}

void CombatManager::CreateShip(ShipInfo& ship) {
    if (_isOver) return;
    if (ship.Side() == UnitSide::Player) _timeWithoutPlayer = 0; // The time that the choice took doesn't count.
    try {
        ship.Create(_scene, _ships, _scene.FindFreePlace(ArrivalDistance, ship.Side()), _model.EnemyFleet.AiLevel());
    } catch (const std::exception& error) {
        Common::LogFailure("The ship " + ship.ShipData()->Name() + " could not be called in", error);
        ship.Destroy();
    }
}

void CombatManager::OnShipCreated(const Combat::Ship& ship) {
    if (ship.Class() != Combat::UnitClass::Ship) return;
    if (ship.Side() == UnitSide::Enemy)
        _messenger.Broadcast<EventType::EnemyShipCountChanged>(_model.EnemyFleet.Count(ShipStatus::Ready));
    if (ship.Side() == UnitSide::Player)
        _messenger.Broadcast<EventType::PlayerShipCountChanged>(_model.PlayerFleet.Count(ShipStatus::Ready));
}

bool CombatManager::CanCallNextEnemy() const {
    const auto& rules = _model.Rules;
    const auto mode = rules.Rules->TimeOutMode;
    if (_isOver || (mode != TimeOutMode::CallNextEnemy && mode != TimeOutMode::CallNextEnemyOrDraw)) return false;
    return rules.TimeLimit > 0 && _model.EnemyFleet.Count(ShipStatus::Active) < rules.MaxEnemyShips &&
           _model.EnemyFleet.IsAnyShipLeft();
}

void CombatManager::CallNextEnemy() {
    if (!CanCallNextEnemy()) return;
    SendNextEnemy();
    _sounds.Announce(BattleSounds::Reinforcement);
}

bool CombatManager::CanChangeShip() const {
    return _model.Rules.ShipSelection == PlayerShipSelectionMode::Default && _model.PlayerFleet.IsAnyShipLeft();
}

void CombatManager::ChangeShip() {
    auto* ship = _scene.PlayerShip();
    if (_isOver || !Combat::IsActive(ship) || IsRetreating(*ship)) return;

    constexpr auto Start = ConditionType::OnActivate;
    constexpr auto End = ConditionType::OnDeactivate;
    Combat::UnitTriggers triggers;
    triggers.AddEffect(Combat::SoundLoopEffect(_sounds, ship->Body(), BattleSounds::ShipRetreat, Start, End));
    triggers.AddEffect(Combat::ShipWarpEffect(*ship, _effects, _sounds, BattleSounds::ShipWarp, End));
    triggers.AddEffect(Combat::ShipRetreatingEffect(*ship, _effects, Start, End));
    ship->AddEffect(std::make_unique<Combat::ShipRetreatEffect>(RetreatTime, std::move(triggers)));
}

void CombatManager::KillAllEnemies() {
    if (!_isOver) _model.EnemyFleet.DestroyAllShips();
}

void CombatManager::Surrender() {
    if (_isOver) return;
    _model.IsSurrendered = true;
    _model.PlayerFleet.DestroyAllShips();
    Exit();
}

void CombatManager::Exit() {
    if (std::exchange(_isOver, true)) return;
    _exit.Fire();
    _scene.Clear();
}

} // namespace Game
