#pragma once

#include "engine/controls/layout/Form.h"
#include "gui/touch/ActionButton.h"
#include "gui/touch/ControlLayout.h"
#include "gui/touch/Joystick.h"
#include "gui/touch/PushButton.h"
#include "screens/battle/hud/KeyHints.h"
#include "screens/battle/hud/ShipNavigationPanel.h"

#include <array>
#include <memory>
#include <span>
#include <vector>

namespace Combat {
struct PlayerInputSignal;
}
namespace Services {
class Application;
class ResourceLocator;
} // namespace Services

namespace Screens {

// The on-screen controls of the player's ship, placed as the player has arranged them. Its layout is
// "Shared/ShipControls", and it must fill the screen. It hides when its ship has left.
class ShipControlsPanel : public Engine::Form {
public:
    ShipControlsPanel(Form& window, std::string_view name, Engine::Context& scene);

    void Load(Combat::Ship* ship); // Without a ship it hides.
    void Reload();                 // It reads the layout setting again.
    void SetDroneBays(bool isActive);

    // In flight all keys belong to the ship, except those that open the menu and are bound to no action.
    bool UsesKey(std::string_view path) const;

protected:
    void Tick(float elapsedTime) override;

private:
    void PlaceControls();
    void BindActionButtons();
    void ShowKeys();
    void LetGo();
    void SetSystems(std::span<const int> systems, bool isActive);
    void OnTurnButton(bool isHeld);
    bool MayThrustWithJoystick() const;
    bool Steer(); // It says whether the player does.
    void ShowCooldowns();

    const Services::GameSettings& _settings;
    const Services::Application& _application;
    Services::ResourceLocator& _resources;
    Combat::PlayerInputSignal& _playerInput;
    KeyHints _keys;

    std::shared_ptr<Combat::Ship> _ship;
    Gui::ControlLayout _layout;
    std::vector<std::vector<int>> _keyBindings; // the systems of each action button
    int _activeButtons = 0;
    float _hintTime = 0; // that is left

    ShipNavigationPanel _navigation;
    Engine::Control _hintArea{*this, "HintArea"};
    Engine::Text _hint{*this, "HowToFly"};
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
};

} // namespace Screens
