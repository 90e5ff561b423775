#pragma once

#include "common/math/Vector2.h"
#include "constructor/stats/ShipBonuses.h"
#include "editor/context/IInventoryProvider.h"
#include "editor/context/ShipPresetStorage.h"

#include <memory>

namespace ShipEditor {

// Where a ship stands in the world while it is edited.
struct ShipEntityData {
    bool HasImage = false; // somebody else draws the hull
    float Size = 0;        // of the layout, in world units; 0: one unit a cell
    float Rotation = 0;
    Common::Vector2 Position;
};

// What the editor works on: a ship of the player with the player's inventory, or a mod's build with the whole database.
class IShipEditorContext {
public:
    virtual ~IShipEditorContext() = default;

    virtual std::shared_ptr<Constructor::CommonShip> Ship() const = 0; // the one to begin with
    virtual IInventoryProvider& Inventory() = 0;
    virtual ShipPresetStorage& Presets() = 0;
    virtual void SavePresets() {} // One of them was created, changed or deleted.
    // The ship is being saved, perhaps with other satellites than before.
    virtual void SaveSatellites(const Constructor::CommonShip&) {}
    virtual ShipEntityData Placement(const Constructor::CommonShip&) const { return {}; }
    // What the ship has in battle besides its equipment.
    virtual Constructor::ShipBonuses Bonuses(const Constructor::CommonShip&) const { return {}; }

    virtual bool CanBeUnlocked(const GameDatabase::Component& component) const = 0;
    virtual bool IsShipNameEditable() const = 0;

    // An inventory that may be saved at any moment needs the ship to follow it change by change. Otherwise a game that
    // ends in the editor would lose what was installed, and have twice what was taken off.
    virtual bool WritesBackAtOnce() const = 0;
};

} // namespace ShipEditor
