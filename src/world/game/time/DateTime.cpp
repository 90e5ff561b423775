#include "world/game/time/DateTime.h"

#include "engine/Time.h"

#include <chrono>
#include <cstdio>
#include <ctime>
#include <string_view>

namespace chrono = std::chrono;

namespace Game {
namespace {

constexpr int DaysBefore1970 = 719'162;

chrono::year_month_day ToDate(int year, int month, int day) {
    return {chrono::year(year), chrono::month(month), chrono::day(day)};
}

chrono::year_month_day DateOf(DateTime time) {
    return chrono::sys_days(chrono::days(time.TotalDays() - DaysBefore1970));
}

std::int64_t TimeOfDay(int hour, int minute, int second) {
    return hour * TicksPerHour + minute * TicksPerMinute + second * TicksPerSecond;
}

// Reads the digits of a fraction of a second, and moves `text` behind them.
std::int64_t TakeFraction(const char*& text) {
    if (*text != '.') return 0;
    std::int64_t ticks = 0;
    for (auto digitTicks = TicksPerSecond / 10; *++text >= '0' && *text <= '9'; digitTicks /= 10)
        ticks += (*text - '0') * digitTicks;
    return ticks;
}

std::optional<std::int64_t> ParseOffset(const char* text) {
    if (std::string_view(text) == "Z") return 0;
    int hours = 0, minutes = 0, length = 0;
    if (*text != '+' && *text != '-') return std::nullopt;
    if (std::sscanf(text + 1, "%2d:%2d%n", &hours, &minutes, &length) != 2 || text[1 + length]) return std::nullopt;
    return (*text == '+' ? 1 : -1) * TimeOfDay(hours, minutes, 0);
}

} // namespace

DateTime DateTime::FromDate(int year, int month, int day) {
    return {(chrono::sys_days(ToDate(year, month, day)).time_since_epoch().count() + DaysBefore1970) * TicksPerDay};
}

DateTime DateTime::FromUtc(std::int64_t ticks) {
    const auto seconds = static_cast<std::time_t>((ticks - DaysBefore1970 * TicksPerDay) / TicksPerSecond);
    const auto* local = std::localtime(&seconds);
    if (!local) return {ticks};
    return {FromDate(local->tm_year + 1900, local->tm_mon + 1, local->tm_mday).Ticks +
            TimeOfDay(local->tm_hour, local->tm_min, local->tm_sec) + ticks % TicksPerSecond};
}

DateTime DateTime::Now() {
    return FromUtc(Engine::Time::UtcTicks());
}

std::optional<DateTime> DateTime::Parse(const std::string& text) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, length = 0;
    if (std::sscanf(text.c_str(), "%4d-%2d-%2dT%2d:%2d:%2d%n", &year, &month, &day, &hour, &minute, &second, &length) !=
        6)
        return std::nullopt;
    const auto isBelow = [](int value, int limit) { return value >= 0 && value < limit; };
    if (year < 1 || !ToDate(year, month, day).ok() || !isBelow(hour, 24) || !isBelow(minute, 60) ||
        !isBelow(second, 60))
        return std::nullopt;

    const char* rest = text.c_str() + length;
    const auto ticks = FromDate(year, month, day).Ticks + TimeOfDay(hour, minute, second) + TakeFraction(rest);
    if (!*rest) return DateTime{ticks};
    if (const auto offset = ParseOffset(rest)) return FromUtc(ticks - *offset);
    return std::nullopt;
}

int DateTime::Year() const {
    return static_cast<int>(DateOf(*this).year());
}

int DateTime::Month() const {
    return static_cast<int>(static_cast<unsigned>(DateOf(*this).month()));
}

} // namespace Game
