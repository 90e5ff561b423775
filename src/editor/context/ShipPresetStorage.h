#pragma once

#include "constructor/ship/CommonShip.h"

#include <memory>
#include <vector>

namespace ShipEditor {

using SharedPreset = std::shared_ptr<Constructor::ShipPreset>;

// The saved builds of all hulls, oldest first. A context that keeps them fills this list, and reads it again when the
// editor tells it of a change.
class ShipPresetStorage {
public:
    explicit ShipPresetStorage(std::vector<SharedPreset> presets = {}) : _presets(std::move(presets)) {}

    const std::vector<SharedPreset>& All() const { return _presets; }

    std::vector<SharedPreset> GetPresets(const GameDatabase::Ship& hull) const {
        auto presets = _presets;
        std::erase_if(presets, [&](const SharedPreset& preset) { return &preset->Ship != &hull; });
        return presets;
    }

    SharedPreset Create(const GameDatabase::Ship& hull) {
        return _presets.emplace_back(std::make_shared<Constructor::ShipPreset>(hull));
    }

    void Delete(SharedPreset preset) { std::erase(_presets, preset); }

private:
    std::vector<SharedPreset> _presets;
};

} // namespace ShipEditor
