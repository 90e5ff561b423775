#pragma once

#include "database/Enums.h"

#include <optional>
#include <vector>

namespace Constructor {
class CommonShip;
}
namespace Player {
class PlayerSkills;
class Skills;
} // namespace Player

namespace Screens {

// A berth of the hangar. It takes one ship up to its size.
struct HangarSlot {
    std::optional<GameDatabase::SizeClass> Size; // A slot has none until a skill unlocks it.

    bool IsLocked() const { return !Size; }
    bool Accepts(const Constructor::CommonShip& ship) const;
};

// Every slot that the skill graph can give: the largest first, the locked ones last.
std::vector<HangarSlot> GetHangarSlots(const Player::Skills& graph, const Player::PlayerSkills& skills);

} // namespace Screens
