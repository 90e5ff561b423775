#pragma once

#include "session/model/SaveGameData.h"

// The model of saved games of version 1. Most of its sections are those of today; the others are here as they were,
// with all times in ticks.
namespace Session::Model {
class Reader;
}

namespace Session::Legacy {

struct BossInfo {
    std::int32_t DefeatCount = 0;
    std::int64_t LastDefeatTime = 0;

    using Fields = Model::FieldList<&BossInfo::DefeatCount, &BossInfo::LastDefeatTime>;
};

struct PurchaseInfo {
    std::int64_t Time = 0;
    std::int32_t Quantity = 0;

    using Fields = Model::FieldList<&PurchaseInfo::Time, &PurchaseInfo::Quantity>;
};

class FirstModel {
public:
    // Today's sections are read into the new model at once.
    explicit FirstModel(Model::SaveGameData& model) : _model(model) {}

    ObservableMap<std::int32_t, BossInfo> Bosses;
    ObservableMap<std::int32_t, std::int64_t> CompletedEvents; // by star
    ObservableInventory<std::int64_t> Components;              // packed, see `UnpackComponent`
    ObservableMap<std::int32_t, std::int32_t> DefeatedFleets;  // by region; below 0: its base is captured
    ObservableMap<std::int32_t, ObservableMap<std::string, PurchaseInfo>> Purchases; // by star and item
    ObservableMap<std::int32_t, std::int32_t> Occupants; // by visited star, as the star map numbers them

    void Read(Model::Reader& reader);
    // Gives the new model what is only here.
    void Upgrade() const;

private:
    Model::SaveGameData& _model;
};

// Id, quality, modification and level from the highest bits down; the lowest byte means nothing.
Model::InventoryComponentInfo UnpackComponent(std::int64_t value);

} // namespace Session::Legacy
