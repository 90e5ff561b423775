#pragma once

#include "engine/controls/layout/Form.h"
#include "gui/LastDevice.h"
#include "gui/touch/ActionButton.h"
#include "gui/touch/ControlLayout.h"
#include "gui/touch/Joystick.h"
#include "gui/touch/PushButton.h"
#include "screens/battle/hud/FlightKeys.h"
#include "screens/battle/hud/KeyHints.h"
#include "screens/battle/hud/ShipNavigationPanel.h"
#include "screens/battle/hud/ShipsBelow.h"

#include <array>
#include <memory>
#include <span>
#include <vector>

namespace Combat {
struct PlayerInputSignal;
}
namespace Game {
class CombatCamera;
}
namespace Services {
class Application;
class ResourceLocator;
} // namespace Services

namespace Screens {

// The controls of the player's ship. They suit the device that the player has used last: for fingers those that the
// player has arranged on the screen, otherwise the names of the keys. The mouse never presses a touch control in
// battle. Its layout is "Shared/ShipControls", and it must fill the screen. It hides when its ship has left.
class ShipControlsPanel : public Engine::Form {
public:
    ShipControlsPanel(Form& window, std::string_view name, Engine::Context& scene);

    void Load(Combat::Ship* ship); // Without a ship it hides.
    void Reload();                 // It reads the layout setting again.
    void SetDroneBays(bool isActive);
    const Engine::Control& Keys() const { return _keys; } // at the lower edge
    const std::vector<Gui::RoundControl*>& TouchControls() const { return _controls; }
    void KeepTouchControls() { _keepsTouchControls = true; } // whatever the device, and the mouse may try them

    // In flight all keys belong to the ship, except those that open the menu and are bound to no action.
    bool UsesKey(std::string_view path) const;

protected:
    void Tick(float elapsedTime) override;

private:
    void PlaceControls();
    void BindActionButtons();
    void ShowForDevice();
    void LetGo();
    void SetSystems(std::span<const int> systems, bool isActive);
    void OnTurnButton(bool isHeld);
    bool MayThrustWithJoystick() const;
    bool IsStoppedByFire() const;
    bool Steer(); // It says whether the player does.
    void HoldSystems();
    void ShowActions();

    const Services::GameSettings& _settings;
    const Services::Application& _application;
    Services::ResourceLocator& _resources;
    Combat::PlayerInputSignal& _playerInput;
    const Gui::LastDevice& _device;
    KeyHints _keyNames;
    const ShipsBelow _shipsBelow;
    Game::CombatCamera& _camera;

    std::shared_ptr<Combat::Ship> _ship;
    Gui::ControlLayout _layout;
    std::vector<std::vector<int>> _keyBindings; // the systems of each action button
    int _activeButtons = 0;
    bool _keepsTouchControls = false;

    FlightKeys _keys{*this, "Keys"};
    ShipNavigationPanel _navigation;
    Engine::Control _touchControls{*this, "TouchControls"};
    Gui::Joystick _joystick{*this, "Joystick"};
    Gui::PushButton _thrust{*this, "Thrust"};
    Gui::PushButton _left{*this, "Left"};
    Gui::PushButton _right{*this, "Right"};
    std::array<Gui::ActionButton, 6> _buttons{{{*this, "Action0"},
                                               {*this, "Action1"},
                                               {*this, "Action2"},
                                               {*this, "Action3"},
                                               {*this, "Action4"},
                                               {*this, "Action5"}}};
    std::vector<Gui::RoundControl*> _controls{&_joystick, &_thrust, &_left, &_right}; // and the action buttons
    Common::Subscription _deviceChanged;
};

} // namespace Screens
