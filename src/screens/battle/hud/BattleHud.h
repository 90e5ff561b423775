#pragma once

#include "gui/keys/KeyUser.h"
#include "gui/windows/Screen.h"
#include "screens/battle/hud/RadarPanel.h"
#include "screens/battle/hud/ShipControlsPanel.h"
#include "screens/battle/hud/ShipStatsPanel.h"

namespace Game {
class CombatManager;
class CombatModel;
class CombatTimer;
} // namespace Game

namespace Screens {

// What lies over a battle: both ships' bars, the clock between the numbers of ships in reserve, the pause button, the
// radar and the controls. It goes when the battle is over.
class BattleHud : public Gui::Screen, public Gui::KeyUser {
public:
    explicit BattleHud(Engine::Context& scene);

    bool UsesKey(std::string_view path) const override { return _controls.UsesKey(path); }

protected:
    void Opened(const Gui::WindowArgs&) override;
    void Tick(float elapsedTime) override;

private:
    void OnShipCreated(Combat::Ship& ship);
    void ShowTime();

    const Game::CombatManager& _manager;
    const Game::CombatModel& _model;
    const Game::CombatTimer& _timer;
    const Combat::Scene& _scene;
    ShipControlsPanel _controls;
    RadarPanel _radar;
    ShipStatsPanel _playerStats{*this, "PlayerStats"};
    ShipStatsPanel _enemyStats{*this, "EnemyStats"};
    Text _playerCount{*this, "PlayerCount"};
    Text _enemyCount{*this, "EnemyCount"};
    Text _time{*this, "Time"};
    Common::Subscriptions _subscriptions;
};

} // namespace Screens
