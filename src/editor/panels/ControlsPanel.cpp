#include "editor/panels/ControlsPanel.h"

#include "database/records/Components.h"
#include "editor/model/ComponentTracker.h"
#include "services/InputActions.h"
#include "services/text/Localization.h"

#include <algorithm>
#include <string>

using GameDatabase::ActivationType;

namespace ShipEditor {

namespace {

constexpr int EnergyPercentPerLevel = 10;
constexpr int BehaviourCount = 2;

// A mod may hold numbers for which there is no button.
int Offered(int index, int count) {
    return index >= 0 && index < count ? index : -1;
}

} // namespace

ControlsPanel::ControlsPanel(Engine::Form& form, std::string_view name) : Widget(form, name) {
    const auto chosenLevel = [this] { return -static_cast<int>(_energyLevel.Value()); };
    _keys.OnChanged = [this](int key) { SetKeyBinding(key); };
    _energyLevel.OnChanged = [this, chosenLevel](float) { SetKeyBinding(chosenLevel()); };
    _automatic.OnChanged = [this, chosenLevel](bool isOn) {
        SetKeyBinding(isOn ? chosenLevel() : std::max(_keys.Value(), 0));
    };
    _droneBehaviour.OnChanged = [this](int behaviour) {
        _behaviour = behaviour;
        OnChanged();
    };
}

void ControlsPanel::Show(const GameDatabase::Component& component, int key, int defaultKey, int behaviour) {
    const auto activation = component.GetActivationType();
    const int manualKey = key >= 0 ? key : std::max(defaultKey, 0);
    _keyBinding = activation == ActivationType::Mixed ? key : manualKey;
    _behaviour = behaviour;
    SetActive(activation != ActivationType::None);

    _automatic.SetActive(activation == ActivationType::Mixed);
    _automatic.SetSilently(_keyBinding < 0);
    _keys.SetSilently(Offered(manualKey, ComponentTracker::ActionKeyCount));
    _energyLevel.SetSilently(float(std::max(-_keyBinding, 1)));
    _droneBehaviour.SetActive(component.DroneBay != nullptr);
    _droneBehaviour.SetSilently(Offered(behaviour, BehaviourCount));
    ShowMode();
}

void ControlsPanel::NameKeys(bool isGamepad) {
    constexpr int FirstAction = Services::KeyBindings::Count - ComponentTracker::ActionKeyCount;
    for (int key = 0; key < ComponentTracker::ActionKeyCount; ++key)
        _keyToggles[key].SetText(isGamepad ? Services::PadButtonOf(FirstAction + key) : std::to_string(key + 1));
}

void ControlsPanel::Clear() {
    _keyBinding = 0;
    _automatic.SetSilently(false);
    _keys.SetSilently(0);
    ShowMode();
}

void ControlsPanel::SetKeyBinding(int key) {
    if (!IsShown()) return; // the layout is still setting the slider's range
    _keyBinding = key;
    ShowMode();
    OnChanged();
}

void ControlsPanel::ShowMode() {
    const bool isAutomatic = _keyBinding < 0;
    _manual.SetActive(!isAutomatic);
    _energyText.SetActive(isAutomatic);
    _energyLevel.SetActive(isAutomatic);
    if (isAutomatic) _energyText.Set(Texts().GetString("$MinEnergy", (-_keyBinding - 1) * EnergyPercentPerLevel));
}

} // namespace ShipEditor
