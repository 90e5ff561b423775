#include "world/game/time/HolidayManager.h"

#include "common/containers/Sequences.h"
#include "database/Database.h"
#include "database/records/Settings.h"
#include "world/game/time/InternetTimeService.h"

namespace Game {
namespace {

constexpr int March = 3, April = 4, May = 5, October = 10, December = 12;

bool IsAround(DateTime holiday, DateTime now, int daysBefore, int daysAfter) {
    if (holiday > now) return (holiday.Ticks - now.Ticks) / TicksPerDay <= daysBefore;
    return (now.Ticks - holiday.Ticks) / TicksPerDay <= daysAfter;
}

} // namespace

HolidayManager::HolidayManager(Engine::Context& context) : _database(context), _time(context) {}

const GameDatabase::SpecialEventSettings& HolidayManager::Settings() const {
    return _database.Settings<GameDatabase::SpecialEventSettings>();
}

bool HolidayManager::IsChristmas() const {
    const auto& settings = Settings();
    const auto now = _time.DateTime();
    const auto christmas = DateTime::FromDate(now.Month() > May ? now.Year() : now.Year() - 1, December, 25);
    return settings.EnableXmasEvent && IsAround(christmas, now, settings.XmasDaysBefore, settings.XmasDaysAfter);
}

bool HolidayManager::IsHalloween() const {
    const auto& settings = Settings();
    const auto now = _time.DateTime();
    const auto halloween = DateTime::FromDate(now.Year(), October, 31);
    return settings.EnableHalloweenEvent &&
           IsAround(halloween, now, settings.HalloweenDaysBefore, settings.HalloweenDaysAfter);
}

bool HolidayManager::IsEaster() const {
    const auto& settings = Settings();
    const auto now = _time.DateTime();
    return settings.EnableEasterEvent &&
           IsAround(EasterSunday(now.Year()), now, settings.EasterDaysBefore, settings.EasterDaysAfter);
}

std::vector<const GameDatabase::QuestModel*> HolidayManager::RunningQuests() const {
    const auto& settings = Settings();
    return Common::NotNull<const GameDatabase::QuestModel*>({IsEaster() ? settings.EasterQuest : nullptr,
                                                             IsChristmas() ? settings.XmasQuest : nullptr,
                                                             IsHalloween() ? settings.HalloweenQuest : nullptr});
}

// Days are counted from the start of March and go on into April.
DateTime HolidayManager::EasterSunday(int year) {
    int fullMoon = (225 - 11 * (year % 19) - 21) % 30 + 21;
    if (fullMoon > 48) --fullMoon;
    const int weekday = (year + year / 4 + fullMoon + 1) % 7;
    const int sunday = fullMoon + 7 - weekday;
    return sunday <= 31 ? DateTime::FromDate(year, March, sunday) : DateTime::FromDate(year, April, sunday - 31);
}

} // namespace Game
