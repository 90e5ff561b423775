#pragma once

#include "gui/keys/KeyUser.h"
#include "gui/windows/Screen.h"
#include "screens/battle/hud/RadarPanel.h"
#include "screens/battle/hud/ShipControlsPanel.h"
#include "screens/battle/hud/ShipsBelow.h"
#include "screens/battle/hud/ShipStatsPanel.h"

namespace Services {
class Application;
}

namespace Screens {

// What lies over every flight: the bars of both ships with the pause button between them, the radar and the controls.
// The corners belong to the ships.
class FlightHud : public Gui::Screen, public Gui::KeyUser {
public:
    explicit FlightHud(Engine::Context& scene);

    bool UsesKey(std::string_view path) const override { return _controls.UsesKey(path); }

protected:
    void Tick(float elapsedTime) override;

    RadarPanel& Radar() { return _radar; }
    void ShowEnemies(bool areShown);                   // on the radar, and the nearest one's bars
    std::vector<const Engine::Control*> Frame() const; // what stands at the upper and the lower edge
    const ShipControlsPanel& Controls() const { return _controls; }

private:
    void OnShipCreated(Combat::Ship& ship);
    void SizePauseButton();
    void WaitForThumbs();

    const Combat::Scene& _scene;
    const Gui::LastDevice& _device;
    const Services::Application& _application;
    const ShipsBelow _shipsBelow;
    ShipControlsPanel _controls;
    RadarPanel _radar;
    ShipStatsPanel _playerStats{*this, "PlayerStats"};
    ShipStatsPanel _enemyStats{*this, "EnemyStats"};
    Engine::Control _middle{*this, "Middle"};
    Button _pause{*this, "Pause"};
    bool _areEnemiesShown = true;
    Common::Subscriptions _subscriptions;
};

} // namespace Screens
