/*
 * Gathers a ship's weapons; the constructor and the filter both fill the list through Add, which
 * keeps the range in step with it.
 */
#include "combat/ai/tree/tactics/ShipWeaponList.h"

#include "combat/ships/Ship.h"

namespace Combat::BehaviorTree {

ShipWeaponList::ShipWeaponList(const Ship& ship, GameDatabase::AiDifficultyLevel aiLevel) {
    for (int i = 0; i < ship.Systems().Count(); ++i)
        if (auto* weapon = ship.Systems().As<Weapon>(i)) Add({i, *weapon, aiLevel});
}

// The wrappers are copied with their strategies, so no choice is made again, and both lists refer
// to the same weapons.
ShipWeaponList ShipWeaponList::Where(const std::function<bool(const WeaponWrapper&)>& test) const {
    ShipWeaponList chosen;
    for (const auto& weapon : _weapons)
        if (test(weapon)) chosen.Add(weapon);
    return chosen;
}

void ShipWeaponList::Add(const WeaponWrapper& weapon) {
    _weapons.push_back(weapon);
    _range.Add(weapon.Info().Range());
}

} // namespace Combat::BehaviorTree
