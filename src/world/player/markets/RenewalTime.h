#pragma once

#include "world/game/time/DateTime.h"

// How long a market takes to get back one unit that the player has bought, in ticks.
namespace Player::RenewalTime {

inline constexpr std::int64_t Never = -1;
inline constexpr std::int64_t Fuel = Game::TicksPerMinute;
inline constexpr std::int64_t Tech = Game::TicksPerHour;
inline constexpr std::int64_t Stars = Game::TicksPerDay;
inline constexpr std::int64_t GiftBox = Game::TicksPerDay;
inline constexpr std::int64_t CommonComponent = Game::TicksPerDay;
inline constexpr std::int64_t RareComponent = 3 * Game::TicksPerDay;
inline constexpr std::int64_t Satellite = 3 * Game::TicksPerDay;
inline constexpr std::int64_t Ship = Never;

} // namespace Player::RenewalTime
