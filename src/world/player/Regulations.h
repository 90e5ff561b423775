#pragma once

#include "database/records/Ships.h"

// Fixed rules that no setting of the database changes. Those of the markets are in `markets/RenewalTime.h`.
namespace Player::Regulations {

namespace Companions {
// Whether a satellite is small enough to escort the ship, going by the size of their models alone.
inline bool IsSuitable(const GameDatabase::Satellite& satellite, const GameDatabase::Ship& ship) {
    return ship.ModelScale >= 2 * satellite.ModelScale;
}
} // namespace Companions

namespace Time {
// No Christmas is built into the game. The holiday's dates come from the database, through `Game::HolidayManager`.
constexpr bool IsCristmas() {
    return false;
}
} // namespace Time

} // namespace Player::Regulations
