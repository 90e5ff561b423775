#include "screens/battle/hud/BattleHud.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "constructor/ship/CommonShip.h"
#include "services/scenes/Messenger.h"
#include "services/scenes/Preloader.h"
#include "world/battle/CombatManager.h"
#include "world/battle/CombatTimer.h"
#include "world/battle/model/CombatModel.h"

using Services::EventType;

namespace Screens {

BattleHud::BattleHud(Engine::Context& scene)
    : Screen(scene),
      _manager(scene),
      _model(scene),
      _timer(scene),
      _scene(scene),
      _controls(*this, "ShipControls", scene),
      _radar(*this, "Radar", scene) {
    auto& messenger = scene.Get<Services::Messenger>();
    _subscriptions += messenger.AddListener<EventType::PlayerShipCountChanged>(
        [this](int count) { _playerCount.Set(std::to_string(count)); });
    _subscriptions += messenger.AddListener<EventType::EnemyShipCountChanged>(
        [this](int count) { _enemyCount.Set(std::to_string(count)); });
    _subscriptions += scene.Get<Combat::ShipCreatedSignal>().Subscribe([this](auto& ship) { OnShipCreated(ship); });

    for (const auto* fleet : {&_model.PlayerFleet, &_model.EnemyFleet})
        for (const auto& ship : fleet->Ships())
            scene.Get<Services::Preloader>().Load(ship.ShipData()->Model().OriginalShip().IconImage);
}

void BattleHud::Opened(const Gui::WindowArgs&) {
    _playerCount.Set(std::to_string(_model.PlayerFleet.Count(Game::ShipStatus::Ready)));
    _enemyCount.Set(std::to_string(_model.EnemyFleet.Count(Game::ShipStatus::Ready)));
}

void BattleHud::OnShipCreated(Combat::Ship& ship) {
    if (!Tree() || ship.Class() != Combat::UnitClass::Ship) return;
    if (ship.Side() == Combat::UnitSide::Player) _controls.Load(&ship);
    if (ship.Side() == Combat::UnitSide::Enemy) _radar.Add(ship);
}

void BattleHud::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);
    if (_manager.IsOver()) return Close(Gui::WindowExitCode::Ok);
    _playerStats.Open(_scene.PlayerShip());
    _enemyStats.Open(_scene.EnemyShip());
    ShowTime();
}

void BattleHud::ShowTime() {
    const int seconds = _timer.IsRunning() ? _timer.ShownTime() : 0;
    _time.SetActive(seconds > 0);
    _time.Set((seconds < 10 ? "0" : "") + std::to_string(seconds));
}

} // namespace Screens
