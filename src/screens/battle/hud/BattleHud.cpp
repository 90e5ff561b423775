#include "screens/battle/hud/BattleHud.h"

#include "constructor/ship/CommonShip.h"
#include "gui/windows/GuiManager.h"
#include "services/scenes/Preloader.h"
#include "world/battle/CombatManager.h"
#include "world/battle/CombatTimer.h"
#include "world/battle/model/CombatModel.h"

namespace Screens {

BattleHud::BattleHud(Engine::Context& scene)
    : FlightHud(scene),
      _windows(scene),
      _manager(scene),
      _model(scene),
      _timer(scene) {
    for (const auto* fleet : {&_model.PlayerFleet, &_model.EnemyFleet})
        for (const auto& ship : fleet->Ships())
            scene.Get<Services::Preloader>().Load(ship.ShipData()->Model().OriginalShip().IconImage);
}

void BattleHud::Tick(float elapsedTime) {
    FlightHud::Tick(elapsedTime);
    if (_manager.IsOver()) return Close(Gui::WindowExitCode::Ok);
    ShowTime();

    // The window in which the player chooses a ship shows the enemies itself.
    const auto* selection = _windows.FindWindow("ShipSelection");
    const bool isChoosing = selection && selection->IsVisible();
    ShowEnemies(!isChoosing);
    ShowCounts(isChoosing);
}

// In flight these are the ships in reserve. While the player chooses, the enemy that waits out there is listed too.
void BattleHud::ShowCounts(bool isChoosing) {
    using enum Game::ShipStatus;
    const auto& enemies = _model.EnemyFleet;
    _playerCount.Set(std::to_string(_model.PlayerFleet.Count(Ready)));
    _enemyCount.Set(std::to_string(enemies.Count(Ready) + (isChoosing ? enemies.Count(Active) : 0)));
}

void BattleHud::ShowTime() {
    const int seconds = _timer.IsRunning() ? _timer.ShownTime() : 0;
    _time.SetActive(seconds > 0);
    _time.Set((seconds < 10 ? "0" : "") + std::to_string(seconds));
}

} // namespace Screens
