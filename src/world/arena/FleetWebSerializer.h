#pragma once

#include "world/player/fleet/ShipSquad.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace GameDatabase {
class Database;
}

// A fleet as the text that the arena's server keeps: a version and a list of ships, compressed with zlib and written in
// the Base64 alphabet for web addresses. Fleets of older clients stay on the server, so versions 1 to 4 are read.
namespace Game::FleetWebSerializer {

// The hangar has this many slots when every one has been learnt.
inline constexpr int MaxShips = 12;

struct Result {
    std::vector<Player::SharedShip> Ships; // without those whose hull the database lacks
    std::string Error;                     // why the reading stopped early; the ships before that are kept
};

// The text is empty if it would be longer than the server takes.
std::string SerializeFleet(std::span<const Player::SharedShip> ships);

// The text may be anything. It reads `MaxShips` records at most, and none of a version that it doesn't know.
Result DeserializeFleet(const GameDatabase::Database& database, std::string_view text);

// From standard Base64 to the form for web addresses, and back.
std::string EncodeUrlBase64(std::string text);
std::string DecodeUrlBase64(std::string text);

} // namespace Game::FleetWebSerializer
