#pragma once

#include "engine/controls/gestures/GestureArea.h"
#include "gui/windows/Screen.h"
#include "screens/starmap/StarMarkers.h"

namespace Engine {
class Input;
}
namespace Galaxy {
class GalaxyMap;
class MapNavigator;
class MapScaler;
} // namespace Galaxy
namespace Gui {
class GuiManager;
}
namespace Player {
class MotherShip;
}

namespace Screens {

// It lies behind all windows of the star map, and takes the drags, pinches and taps that none of them wants.
class MapSurface : public Gui::Screen {
public:
    explicit MapSurface(Engine::Context& context);

protected:
    void Tick(float elapsedTime) override;

private:
    void OnClick(Common::Vector2 point);

    Galaxy::GalaxyMap& _map;
    Galaxy::MapNavigator& _navigator;
    Galaxy::MapScaler& _scaler;
    const Player::MotherShip& _motherShip;
    const Engine::Input& _input;
    Gui::GuiManager& _windows;

    Engine::GestureArea _surface{*this, "Surface"};
    StarMarkers _markers{*this, "StarMarkers"};
};

} // namespace Screens
