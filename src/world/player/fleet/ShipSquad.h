#pragma once

#include "database/Enums.h"

#include <memory>
#include <span>
#include <vector>

namespace Constructor {
class CommonShip;
}

namespace Player {

class PlayerSkills;
using SharedShip = std::shared_ptr<Constructor::CommonShip>;

// The ships in the hangar, which go into battle: a row of slots, each with one ship or empty.
class ShipSquad {
public:
    bool IsChanged = false; // Every change sets it, and the fleet clears it.

    int Count() const { return static_cast<int>(_slots.size()); } // of slots, the empty ones included
    SharedShip operator[](int index) const;                       // none for an empty slot, or outside the row
    auto begin() const { return _slots.begin(); }
    auto end() const { return _slots.end(); }
    std::vector<SharedShip> Ships() const;
    bool Contains(const SharedShip& ship) const;

    void Set(int index, SharedShip ship); // The row grows as needed. No ship empties the slot.
    void Add(const SharedShip& ship);     // into the first empty slot, unless it has one
    void Remove(const SharedShip& ship);
    void Clear();

    // `order` is the size of each slot, as the hangar shows them.
    bool IsOrderValid(std::span<const GameDatabase::SizeClass> order) const;
    // Gives each ship the smallest free slot that it fits. A ship that finds none leaves the squad.
    void Rearrange(std::span<const GameDatabase::SizeClass> newOrder);

    // Whether the hangar that the skills give has room for all of these ships.
    bool FitsIntoHangar(const PlayerSkills& skills) const;
    void RemoveExcess(const PlayerSkills& skills); // those that it has no room for

private:
    std::vector<SharedShip> _slots;
};

} // namespace Player
