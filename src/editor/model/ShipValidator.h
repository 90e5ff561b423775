#pragma once

#include "constructor/components/ComponentInfo.h"

#include <optional>

namespace Constructor {
class CommonShip;
}

namespace ShipEditor {

// Receives what the validator takes off a ship.
class IShipPartsStorage {
public:
    virtual ~IShipPartsStorage() = default;

    virtual void AddComponent(const Constructor::ComponentInfo& component) = 0;
    virtual void AddSatellite(const GameDatabase::Satellite& satellite) = 0;
    // What to install instead of a component whose modification doesn't suit it. Without one the component is lost.
    virtual std::optional<Constructor::ComponentInfo> TryGetComponentReplacement(const Constructor::ComponentInfo&) {
        return std::nullopt;
    }
};

// Holds a ship to the editor's rules. A saved ship may break them after a mod has changed. Every misfit is logged.
namespace ShipValidator {

// Takes off whatever could not be installed now. Without a storage that is dropped, and a component with an unsuitable
// modification gets its first suitable one.
void RemoveInvalidParts(Constructor::CommonShip& ship, IShipPartsStorage* storage = nullptr);

// The same after the player has rebuilt the hull. Parts that have lost their place are expected then, and not logged.
void RemoveDisplacedParts(Constructor::CommonShip& ship, IShipPartsStorage& storage);

// Does the ship carry what no player can have come by?
bool HasForbiddenComponents(const Constructor::CommonShip& ship);
bool IsLayoutValid(const Constructor::CommonShip& ship);

} // namespace ShipValidator

} // namespace ShipEditor
