#include "screens/battle/hud/BattleHud.h"

#include "constructor/ship/CommonShip.h"
#include "gui/windows/GuiManager.h"
#include "services/scenes/Messenger.h"
#include "services/scenes/Preloader.h"
#include "world/battle/CombatManager.h"
#include "world/battle/CombatTimer.h"
#include "world/battle/model/CombatModel.h"

using Services::EventType;

namespace Screens {

BattleHud::BattleHud(Engine::Context& scene)
    : FlightHud(scene),
      _windows(scene),
      _manager(scene),
      _model(scene),
      _timer(scene) {
    auto& messenger = scene.Get<Services::Messenger>();
    _countsChanged += messenger.AddListener<EventType::PlayerShipCountChanged>(
        [this](int count) { _playerCount.Set(std::to_string(count)); });
    _countsChanged += messenger.AddListener<EventType::EnemyShipCountChanged>(
        [this](int count) { _enemyCount.Set(std::to_string(count)); });

    for (const auto* fleet : {&_model.PlayerFleet, &_model.EnemyFleet})
        for (const auto& ship : fleet->Ships())
            scene.Get<Services::Preloader>().Load(ship.ShipData()->Model().OriginalShip().IconImage);
}

void BattleHud::Opened(const Gui::WindowArgs&) {
    _playerCount.Set(std::to_string(_model.PlayerFleet.Count(Game::ShipStatus::Ready)));
    _enemyCount.Set(std::to_string(_model.EnemyFleet.Count(Game::ShipStatus::Ready)));
}

void BattleHud::Tick(float elapsedTime) {
    FlightHud::Tick(elapsedTime);
    if (_manager.IsOver()) return Close(Gui::WindowExitCode::Ok);
    ShowTime();

    // The window in which the player chooses a ship shows the enemies itself.
    const auto* selection = _windows.FindWindow("ShipSelection");
    ShowEnemies(!selection || !selection->IsVisible());
}

void BattleHud::ShowTime() {
    const int seconds = _timer.IsRunning() ? _timer.ShownTime() : 0;
    _time.SetActive(seconds > 0);
    _time.Set((seconds < 10 ? "0" : "") + std::to_string(seconds));
}

} // namespace Screens
