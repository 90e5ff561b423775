#include "screens/battle/hud/FlightHud.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "services/Application.h"

namespace Screens {

FlightHud::FlightHud(Engine::Context& scene)
    : Screen(scene),
      _scene(scene),
      _device(scene),
      _application(scene),
      _shipsBelow(_scene),
      _controls(*this, "ShipControls", scene),
      _radar(*this, "Radar", scene) {
    _subscriptions += scene.Get<Combat::ShipCreatedSignal>().Subscribe([this](auto& ship) { OnShipCreated(ship); });
    _subscriptions += _device.Changed.Subscribe([this] { SizePauseButton(); });
    _subscriptions += scene.Get<Services::AppActivatedSignal>().Subscribe([this](bool isActive) {
        if (isActive) WaitForThumbs();
    });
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

// Somebody who comes back from a call has their thumbs elsewhere, so the flight goes on only when they say so.
void FlightHud::WaitForThumbs() {
    const auto* ship = _scene.PlayerShip();
    if (_device.IsTouch() && ship && ship->IsActive() && !_application.Paused()) _pause.Press();
}

void FlightHud::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);
    _playerStats.Open(_scene.PlayerShip());
    if (_areEnemiesShown) _enemyStats.Open(_scene.EnemyShip());
    for (auto* control : {static_cast<Control*>(&_playerStats), static_cast<Control*>(&_enemyStats), &_middle})
        _shipsBelow.Fade(*control, elapsedTime);
}

} // namespace Screens
