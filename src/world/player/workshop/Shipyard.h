#pragma once

#include "constructor/ship/ShipLayout.h"
#include "constructor/ship/ShipModification.h"
#include "engine/Context.h"
#include "world/player/research/CraftingPrice.h"
#include "world/player/workshop/Facility.h"

namespace Constructor {
class CommonShip;
}

namespace Player {

class PlayerInventory;
class PlayerResources;
class PlayerSkills;
class Technologies;
class Workshop;

// The terms on which a shipyard adds the next cell to a hull, or unlocks its next slot for a modification.
struct ShipyardOffer {
    CraftingPrice Price; // Its research points are those of the ship's faction.
    int RequiredShipLevel = 0;
    int RequiredShipyardLevel = 0;
    int LevelCost = 0; // the levels that the ship loses

    bool IsShipLevelEnough = false;
    bool IsShipyardEnough = false; // It has the level, and serves the ship's faction.
    bool IsAffordable = false;

    bool IsPossible() const { return IsShipLevelEnough && IsShipyardEnough && IsAffordable; }
};

// The rules of working on the player's ships. Each `Try` checks its terms anew, and takes nothing if it refuses.
class Shipyard : public Engine::Service {
public:
    using Ship = Constructor::CommonShip;
    static constexpr int MaxSlots = 3;

    explicit Shipyard(Engine::Context& context);

    ShipyardOffer GetCellOffer(const Ship& ship, const Facility& shipyard) const;
    bool TryAddCell(Ship& ship, const Facility& shipyard, int x, int y, Constructor::CellType type);
    static Common::Price GetResetPrice(const Ship& ship);
    bool CanResetLayout(const Ship& ship) const;
    bool TryResetLayout(Ship& ship); // The parts on the added cells go to the inventory.

    ShipyardOffer GetSlotOffer(const Ship& ship, const Facility& shipyard) const; // It throws if all are unlocked.
    bool TryUnlockSlot(Ship& ship, const Facility& shipyard);

    std::vector<Constructor::ShipModification> AvailableMods() { return _modifications.AvailableMods(); }
    bool CanInstall(const Ship& ship, int slot, Constructor::ModificationType type) const;
    bool TryInstall(Ship& ship, int slot, Constructor::ModificationType type);

    // Paint costs one research point of the shipyard's faction.
    bool CanAffordPaint(const Facility& shipyard) const;
    bool TryPaint(Ship& ship, const Facility& shipyard, float hue, float saturation);

private:
    ShipyardOffer Checked(ShipyardOffer offer, const Ship& ship, const Facility& shipyard) const;
    bool CanGainSatellites(const Ship& ship) const;
    void RemoveInvalidParts(Ship& ship);

    const GameDatabase::Database& _database;
    const PlayerSkills& _skills;
    const Technologies& _technologies;
    PlayerInventory& _inventory;
    PlayerResources& _resources;
    Workshop& _workshop;
    Constructor::ModificationFactory _modifications;
};

} // namespace Player
