#pragma once

#include <cstdint>

namespace Common {

// Dates and long durations are counted in ticks of 100 ns.
inline constexpr std::int64_t TicksPerSecond = 10'000'000;
inline constexpr std::int64_t TicksPerMinute = 60 * TicksPerSecond;
inline constexpr std::int64_t TicksPerHour = 60 * TicksPerMinute;
inline constexpr std::int64_t TicksPerDay = 24 * TicksPerHour;

} // namespace Common
