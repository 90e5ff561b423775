#pragma once

#include "engine/controls/display/Panel.h"
#include "gui/keys/KeyUser.h"
#include "gui/windows/Screen.h"
#include "screens/battle/hud/RadarPanel.h"
#include "screens/battle/hud/ShipControlsPanel.h"
#include "screens/battle/hud/ShipStatsPanel.h"

namespace Galaxy {
class ExplorationSceneManager;
}

namespace Screens {

// What lies over a flight above a planet: the bars of the ship and of the nearest enemy, the pause button, the
// controls, and the radar with a beacon for each objective that is still open. A briefing says what to do until
// the first objective is completed.
class ExplorationHud : public Gui::Screen, public Gui::KeyUser {
public:
    explicit ExplorationHud(Engine::Context& scene);

    bool UsesKey(std::string_view path) const override { return _controls.UsesKey(path); }

protected:
    void Opened(const Gui::WindowArgs&) override;
    void Tick(float elapsedTime) override;

private:
    void OnShipCreated(Combat::Ship& ship);

    Galaxy::ExplorationSceneManager& _manager;
    const Combat::Scene& _scene;
    ShipControlsPanel _controls;
    RadarPanel _radar;
    ShipStatsPanel _playerStats{*this, "PlayerStats"};
    ShipStatsPanel _enemyStats{*this, "EnemyStats"};
    Engine::Panel _briefing{*this, "Briefing"};
    Common::Subscriptions _subscriptions;
};

} // namespace Screens
