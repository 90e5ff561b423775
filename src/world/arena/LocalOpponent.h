#pragma once

#include "world/player/fleet/ShipSquad.h"

#include <string>
#include <vector>

namespace Common {
class Random;
}
namespace GameDatabase {
class Database;
}

namespace Game {

// A made-up captain of the arena on the device. Rating, name and fleet all follow from the id, so nothing is stored.
struct LocalOpponent {
    static constexpr int HighestRating = 1'000'000;

    static LocalOpponent Near(int rating, Common::Random& random);
    // The lowest rating of the highest league in which hardly any fleet is stronger.
    static int RatingOfLeagueFor(int fleetPower);

    int Id = 0;

    int Rating() const;
    std::string Name() const;
    // Builds of the database that a player could bring to the arena. A higher rating has more and larger ones.
    std::vector<Player::SharedShip> Fleet(const GameDatabase::Database& database) const;
};

} // namespace Game
