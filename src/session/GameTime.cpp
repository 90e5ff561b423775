#include "session/GameTime.h"

#include "common/values/Ticks.h"
#include "engine/Time.h"

#include <algorithm>
#include <stdexcept>

namespace Session {

std::int64_t TicksPerUnit(TimeUnits units) {
    switch (units) {
    case TimeUnits::Seconds: return Common::TicksPerSecond;
    case TimeUnits::Minutes: return Common::TicksPerMinute;
    case TimeUnits::Hours: return Common::TicksPerHour;
    case TimeUnits::Days: return Common::TicksPerDay;
    }
    throw std::logic_error("There is no such unit of time");
}

std::int32_t TicksToGameTime(std::int64_t ticks, std::int64_t gameStartTime, TimeUnits units) {
    return static_cast<std::int32_t>(std::max<std::int64_t>(Difference(ticks, gameStartTime) / TicksPerUnit(units), 0));
}

std::int64_t GameTimeToTicks(std::int32_t time, std::int64_t gameStartTime, TimeUnits units) {
    const auto passed = std::uint64_t(std::int64_t(time)) * std::uint64_t(TicksPerUnit(units));
    return static_cast<std::int64_t>(std::uint64_t(gameStartTime) + passed);
}

std::int32_t CurrentGameTime(std::int64_t gameStartTime, TimeUnits units) {
    return TicksToGameTime(Engine::Time::UtcTicks(), gameStartTime, units);
}

} // namespace Session
