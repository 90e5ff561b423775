#include "screens/exploration/ExplorationHud.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "world/exploration/ExplorationSceneManager.h"

namespace Screens {

ExplorationHud::ExplorationHud(Engine::Context& scene)
    : Screen(scene),
      _manager(scene),
      _scene(scene),
      _controls(*this, "ShipControls", scene),
      _radar(*this, "Radar", scene) {
    _subscriptions += scene.Get<Combat::ShipCreatedSignal>().Subscribe([this](auto& ship) { OnShipCreated(ship); });
    _subscriptions += _manager.ObjectiveCompleted.Subscribe([this](const auto& unit) {
        _radar.RemoveBeacon(unit);
        _briefing.SetActive(false);
    });
}

void ExplorationHud::Opened(const Gui::WindowArgs&) {
    for (const auto& [id, unit] : _manager.PendingObjectives()) _radar.AddBeacon(*unit);
}

void ExplorationHud::OnShipCreated(Combat::Ship& ship) {
    if (!Tree() || ship.Class() != Combat::UnitClass::Ship) return;
    if (ship.Side() == Combat::UnitSide::Enemy) _radar.Add(ship);
    if (ship.Side() == Combat::UnitSide::Player) _controls.Load(&ship);
}

void ExplorationHud::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);
    _playerStats.Open(_scene.PlayerShip());
    _enemyStats.Open(_scene.EnemyShip());
}

} // namespace Screens
