#pragma once

#include <cstdint>

namespace Session {

enum class TimeUnits { Seconds, Minutes, Hours, Days };

std::int64_t TicksPerUnit(TimeUnits units);

// Game time is a count of whole units since the game was begun, never below 0. Saved games hold it where ticks of 100
// ns since the year 1 would take too much room.
std::int32_t TicksToGameTime(std::int64_t ticks, std::int64_t gameStartTime, TimeUnits units);
std::int64_t GameTimeToTicks(std::int32_t time, std::int64_t gameStartTime, TimeUnits units);
std::int32_t CurrentGameTime(std::int64_t gameStartTime, TimeUnits units);

// Damaged games may hold any times, so the difference wraps around instead of overflowing.
constexpr std::int64_t Difference(std::int64_t later, std::int64_t earlier) {
    return static_cast<std::int64_t>(std::uint64_t(later) - std::uint64_t(earlier));
}

} // namespace Session
