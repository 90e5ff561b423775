#pragma once

#include "session/model/SaveGameData.h"

namespace Session {

// The player's ships.
class FleetData {
public:
    explicit FleetData(Model::SaveGameData& model) : _fleet(model.Fleet) {}

    std::int32_t ExplorationShipId() const { return _fleet.ExplorationShipId; } // its place in the fleet; -1: none
    void SetExplorationShipId(std::int32_t id) { _fleet.ExplorationShipId = id; }

    ObservableList<Model::HangarSlotInfo>& Hangar() { return _fleet.HangarSlots; }

    ObservableList<Model::ShipInfo>& Ships() { return _fleet.Ships; }
    // The same ships as before are no change.
    void UpdateShips(const std::vector<std::shared_ptr<Constructor::CommonShip>>& ships) {
        std::vector<Model::ShipInfo> infos;
        for (const auto& ship : ships) infos.push_back(Model::ShipInfo::From(*ship));
        _fleet.Ships.Assign(infos, std::equal_to());
    }

private:
    Model::FleetData& _fleet;
};

} // namespace Session
