#pragma once

#include "world/player/fleet/ShipSquad.h"

#include <string>
#include <vector>

namespace Game {

// Somebody who fights in the arena: the player, or an opponent whose fleet the computer steers.
struct ArenaPlayer {
    static constexpr int LocalId = -1;
    static constexpr int FirstRating = 100;

    int Id = LocalId;
    std::string Name;
    int Rating = FirstRating;
    float PowerMultiplier = 1;
    std::vector<Player::SharedShip> Fleet; // An opponent's is empty until it has been downloaded.

    // Whether a fight against them costs a ticket, pays tokens and changes the rating. Training does none of these.
    bool IsRanked() const { return Id > 0; }
};

} // namespace Game
