#pragma once

#include "common/math/Vector2.h"

#include <vector>

namespace GameDatabase {
struct Faction;
}
namespace Player {
class Technology;
class TechnologyList;
} // namespace Player

namespace Screens {

// Where a technology stands in its faction's tree.
struct TechPlace {
    const Player::Technology* Technology = nullptr;
    Common::Vector2 Position; // Its centre, from the tree's upper left corner; y points down.
};

// Puts each technology one row below the last of its requirements, and orders the rows so that linked technologies
// stand close together. The result goes row by row. A technology that needs a special one, one of another faction or
// itself has no place, which is logged.
std::vector<TechPlace> LayOutTechTree(const Player::TechnologyList& technologies, const GameDatabase::Faction& faction,
                                      Common::Vector2 slotSize);

} // namespace Screens
