#pragma once

#include "database/records/Factions.h"

namespace Player {

// The workshop or the shipyard that the player is visiting.
struct Facility {
    const GameDatabase::Faction* Faction = &GameDatabase::Faction::Empty();
    int Level = 0;

    // Whether it works on what that faction has designed. Anybody may work on neutral designs.
    bool Serves(const GameDatabase::Faction& designer) const {
        return &designer == Faction || &designer == &GameDatabase::Faction::Empty();
    }
};

} // namespace Player
