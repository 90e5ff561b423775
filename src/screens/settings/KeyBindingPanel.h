#pragma once

#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Toggle.h"
#include "engine/controls/layout/Form.h"
#include "services/InputActions.h"

#include <array>
#include <optional>
#include <string>

namespace Engine {
class Context;
}
namespace Gui {
class LastDevice;
}
namespace Services {
class GameSettings;
}

namespace Screens {

// The page for the keys of a battle. The player clicks an action and presses its new key. The page works on a copy of
// the bindings, which it stores when it is hidden.
class KeyBindingPanel : public Engine::Form {
public:
    KeyBindingPanel(Form& window, std::string_view name, Engine::Context& context);

protected:
    void Enabled() override;
    void Disabled() override;
    void Tick(float elapsedTime) override;

private:
    // The wait for one new key.
    struct Rebinding {
        std::size_t Binding = 0;
        std::string Key;                      // The best match so far.
        float Strength = 0;                   // How far that was pressed.
        float SinceStart = 0, SinceMatch = 0; // In seconds.
    };

    void OnActionClicked(int index);
    void LookForKey(Rebinding& rebinding);
    void EndRebinding();
    void SetUseMouse(bool useMouse);
    void Refresh();
    std::string Advice() const;

    Engine::Input& _input;
    Services::GameSettings& _settings;
    const Services::Localization& _localization;
    const Gui::LastDevice& _device;
    Services::KeyBindingsChangedSignal& _bindingsChanged;
    Services::MouseEnabledSignal& _mouseEnabled;

    Services::InputActions _actions{_input};
    std::optional<Rebinding> _rebinding;

    // The toggles and the labels stand in the order of the fields of `KeyBindings`.
    Engine::ToggleGroup _toggles{*this, "Actions"};
    std::array<Engine::Text, Services::KeyBindings::Count> _labels{{
        {*this, "LeftText"},
        {*this, "RightText"},
        {*this, "ForwardText"},
        {*this, "ActionText1"},
        {*this, "ActionText2"},
        {*this, "ActionText3"},
        {*this, "ActionText4"},
        {*this, "ActionText5"},
        {*this, "ActionText6"},
    }};
    Engine::Toggle _useMouse{*this, "UseMouse"};
    Engine::Text _hint{*this, "Hint"};
};

} // namespace Screens
