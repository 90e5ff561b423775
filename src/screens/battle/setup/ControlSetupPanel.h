#pragma once

#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/Slider.h"
#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/layout/Form.h"
#include "screens/battle/setup/MovableControl.h"

#include <list>
#include <span>

namespace Screens {

// Lets the player move, size and hide the on-screen controls, starting from their own layout or from a preset.
class ControlSetupPanel : public Engine::Form {
public:
    ControlSetupPanel(Form& window, std::string_view name);

    Engine::Button Back{*this, "Back"};
    Engine::Button Practice{*this, "Practice"};

    // The first action buttons show what they fire. Those that are left keep a plain icon.
    void SetActionIcons(std::span<const Engine::Sprite> icons);
    void SetLayout(const Gui::ControlLayout& layout);
    Gui::ControlLayout Layout() const;

protected:
    void SizeChanged() override { Refresh(); }

private:
    void Select(MovableControl& control);
    void Resize(float share);
    void Refresh();
    float LargestSize() const;
    float SmallestSize() const;

    std::list<MovableControl> _controls;
    std::list<Engine::Button> _presets;
    MovableControl* _selected = nullptr;

    Engine::Control _area{*this, "ControlsArea"};
    Engine::Toggle _slideToMove{*this, "SlideToMove"};
    Engine::Toggle _thrustWithJoystick{*this, "ThrustWithJoystick"};
    Engine::Toggle _stopWhenWeaponActive{*this, "StopWhenWeaponActive"};
    Engine::Text _hint{*this, "Hint"};
    Engine::Row _info{*this, "Info"};
    Engine::Picture _icon{*this, "ControlIcon"};
    Engine::Slider _size{*this, "Size"};
    Engine::Toggle _isEnabled{*this, "Enabled"};
    Engine::Toggle _doubleTaps{*this, "DoubleTaps"};
};

} // namespace Screens
