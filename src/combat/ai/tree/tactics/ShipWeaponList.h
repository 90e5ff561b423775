#pragma once

#include "combat/ai/tree/tactics/AttackRange.h"
#include "combat/ai/tree/tactics/WeaponWrapper.h"

#include <functional>
#include <vector>

namespace Combat::BehaviorTree {

// Weapons of one ship, in the order of its systems. They may be used until the ship is disposed.
class ShipWeaponList {
public:
    ShipWeaponList(const Ship& ship, GameDatabase::AiDifficultyLevel aiLevel); // all of them

    ShipWeaponList Where(const std::function<bool(const WeaponWrapper&)>& test) const;
    template <class Trait> ShipWeaponList With(Trait trait) const {
        return Where([trait](const WeaponWrapper& weapon) { return weapon.Has(trait); });
    }

    const AttackRange& Range() const { return _range; }
    bool IsEmpty() const { return _weapons.empty(); }
    auto begin() const { return _weapons.begin(); }
    auto end() const { return _weapons.end(); }

private:
    ShipWeaponList() = default;
    void Add(const WeaponWrapper& weapon);

    std::vector<WeaponWrapper> _weapons;
    AttackRange _range;
};

} // namespace Combat::BehaviorTree
