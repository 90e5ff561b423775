#pragma once

#include "combat/Forward.h"
#include "database/Enums.h"

namespace GameDatabase {
struct BehaviorNodeRequirement;
}

namespace Combat::BehaviorTree {

class ShipWeaponList;

// Whether the ship, with these weapons and a pilot of this level, has what a node requires. It is asked once, when the
// tree is built.
bool Meets(const GameDatabase::BehaviorNodeRequirement& requirement, const Ship& ship, const ShipWeaponList& weapons,
           GameDatabase::AiDifficultyLevel level);

} // namespace Combat::BehaviorTree
