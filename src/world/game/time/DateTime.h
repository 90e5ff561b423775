#pragma once

#include "common/values/Ticks.h"

#include <compare>
#include <cstdint>
#include <optional>
#include <string>

namespace Game {

using Common::TicksPerDay;
using Common::TicksPerHour;
using Common::TicksPerMinute;
using Common::TicksPerSecond;

// A date and time as the calendar and the clock on the player's wall show them.
struct DateTime {
    std::int64_t Ticks = 0; // of 100 ns, since the start of the year 1

    static DateTime FromDate(int year, int month, int day); // at midnight
    static DateTime FromUtc(std::int64_t ticks);            // in the device's time zone
    static DateTime Now();
    // ISO 8601: "2024-03-31T12:00:00.25+02:00". A time with an offset is converted to the device's time zone.
    static std::optional<DateTime> Parse(const std::string& text);

    int TotalDays() const { return static_cast<int>(Ticks / TicksPerDay); }
    int Year() const;
    int Month() const; // 1 to 12

    // The days of one fixed Easter event, in 2017. `HolidayManager` knows those of every year.
    bool IsEaster() const { return *this >= FromDate(2017, 4, 10) && *this < FromDate(2017, 4, 23); }

    auto operator<=>(const DateTime&) const = default;
};

} // namespace Game
