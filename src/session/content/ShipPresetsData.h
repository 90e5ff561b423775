#pragma once

#include "session/model/SaveGameData.h"

namespace Session {

// The equipment that the player has saved in the ship editor.
class ShipPresetsData {
public:
    explicit ShipPresetsData(Model::SaveGameData& model) : _presets(model.ShipPresets.Presets) {}

    ObservableList<Model::ShipPresetInfo>& Presets() { return _presets; }
    // The same presets as before are no change.
    void UpdatePresets(const std::vector<std::shared_ptr<Constructor::ShipPreset>>& presets) {
        std::vector<Model::ShipPresetInfo> infos;
        for (const auto& preset : presets) infos.push_back(Model::ShipPresetInfo::From(*preset));
        _presets.Assign(infos, std::equal_to());
    }

private:
    ObservableList<Model::ShipPresetInfo>& _presets;
};

} // namespace Session
