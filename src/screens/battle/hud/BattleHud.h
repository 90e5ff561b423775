#pragma once

#include "screens/battle/hud/FlightHud.h"

namespace Game {
class CombatManager;
class CombatModel;
class CombatTimer;
} // namespace Game

namespace Gui {
class GuiManager;
}

namespace Screens {

// What lies over a battle. Between the ships' bars it shows the clock and the numbers of ships in reserve. It goes when
// the battle is over.
class BattleHud : public FlightHud {
public:
    explicit BattleHud(Engine::Context& scene);

protected:
    void Tick(float elapsedTime) override;

private:
    void ShowCounts(bool isChoosing);
    void ShowTime();

    const Gui::GuiManager& _windows;
    const Game::CombatManager& _manager;
    const Game::CombatModel& _model;
    const Game::CombatTimer& _timer;
    Text _playerCount{*this, "PlayerCount"};
    Text _enemyCount{*this, "EnemyCount"};
    Text _time{*this, "Time"};
};

} // namespace Screens
