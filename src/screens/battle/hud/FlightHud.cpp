#include "screens/battle/hud/FlightHud.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

namespace Screens {

FlightHud::FlightHud(Engine::Context& scene)
    : Screen(scene),
      _scene(scene),
      _device(scene),
      _shipsBelow(_scene),
      _controls(*this, "ShipControls", scene),
      _radar(*this, "Radar", scene) {
    _subscriptions += scene.Get<Combat::ShipCreatedSignal>().Subscribe([this](auto& ship) { OnShipCreated(ship); });
    _subscriptions += _device.Changed.Subscribe([this] { SizePauseButton(); });
    SizePauseButton();
    _radar.KeepClearOf(Frame());
}

std::vector<const Engine::Control*> FlightHud::Frame() const {
    return {&_playerStats, &_enemyStats, &_middle, &_controls.Keys()};
}

void FlightHud::OnShipCreated(Combat::Ship& ship) {
    if (!Tree() || ship.Class() != Combat::UnitClass::Ship) return;
    if (ship.Side() == Combat::UnitSide::Player) _controls.Load(&ship);
    if (ship.Side() == Combat::UnitSide::Enemy) _radar.Add(ship);
}

// A finger needs more room than a pointer.
void FlightHud::SizePauseButton() {
    _pause.SetWidth(_device.IsTouch() ? 76 : 56);
    _pause.SetHeight(_device.IsTouch() ? 56 : 36);
}

void FlightHud::ShowEnemies(bool areShown) {
    _areEnemiesShown = areShown;
    _radar.SetActive(areShown);
    if (!areShown) _enemyStats.Close();
}

void FlightHud::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);
    _playerStats.Open(_scene.PlayerShip());
    if (_areEnemiesShown) _enemyStats.Open(_scene.EnemyShip());
    for (auto* control : {static_cast<Control*>(&_playerStats), static_cast<Control*>(&_enemyStats), &_middle})
        _shipsBelow.Fade(*control, elapsedTime);
}

} // namespace Screens
