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

private:
    PlayerInventory& _inventory;
};

} // namespace Player
