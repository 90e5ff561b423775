#pragma once

#include "database/records/Forward.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/interactive/Slider.h"
#include "engine/controls/interactive/Toggle.h"
#include "gui/widgets/Widget.h"

#include <array>
#include <functional>

namespace ShipEditor {

// How a component is used in battle: by which key, or by itself above which energy level, and what its drones do.
// It hides for a component that is never activated.
class ControlsPanel : public Gui::Widget {
public:
    ControlsPanel(Engine::Form& form, std::string_view name);

    std::function<void()> OnChanged; // by the player

    // A negative key stands for automatic use. A component that cannot work by itself takes the default key then.
    void Show(const GameDatabase::Component& component, int key, int defaultKey, int behaviour);
    void NameKeys(bool isGamepad); // by their numbers, or by what is printed on the gamepad's buttons
    void Clear();                  // It goes back to the first key.

    int KeyBinding() const { return _keyBinding; }
    int Behaviour() const { return _behaviour; }

private:
    void SetKeyBinding(int key);
    void ShowMode();

    int _keyBinding = 0;
    int _behaviour = 0;

    Engine::Toggle _automatic{*this, "Automatic"};
    Engine::Column _manual{*this, "Manual"};
    Engine::ToggleGroup _keys{*this, "Keys"};
    std::array<Engine::Toggle, 6> _keyToggles{
        {{*this, "Key1"}, {*this, "Key2"}, {*this, "Key3"}, {*this, "Key4"}, {*this, "Key5"}, {*this, "Key6"}}};
    Engine::Text _energyText{*this, "EnergyText"};
    Engine::Slider _energyLevel{*this, "EnergyLevel"};
    Engine::ToggleGroup _droneBehaviour{*this, "DroneBehaviour"};
};

} // namespace ShipEditor
