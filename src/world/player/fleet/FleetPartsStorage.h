#pragma once

#include "editor/model/ShipValidator.h"
#include "world/player/fleet/PlayerInventory.h"

namespace Player {

// Puts what the validator takes off one of the player's ships back into the inventory.
class FleetPartsStorage : public ShipEditor::IShipPartsStorage {
public:
    explicit FleetPartsStorage(PlayerInventory& inventory) : _inventory(inventory) {}

    void AddComponent(const Constructor::ComponentInfo& component) override { _inventory.Components.Add(component, 1); }
    void AddSatellite(const GameDatabase::Satellite& satellite) override { _inventory.Satellites.Add(&satellite, 1); }
    // A part keeps its quality, as it does in the inventory, when it no longer offers its modification.
    std::optional<Constructor::ComponentInfo>
    TryGetComponentReplacement(const Constructor::ComponentInfo& component) override {
        const auto& part = component.Data();
        return Constructor::ComponentInfo(&part, part.PossibleModifications.FirstOrDefault(),
                                          component.ModificationQuality(), component.Level());
    }

private:
    PlayerInventory& _inventory;
};

} // namespace Player
