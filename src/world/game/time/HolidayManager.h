#pragma once

#include "database/records/Forward.h"
#include "engine/Context.h"
#include "world/game/time/DateTime.h"

#include <vector>

namespace GameDatabase {
class Database;
}

namespace Game {

class InternetTimeService;

// Says which holidays the game is celebrating. The database sets how many days each lasts around its date.
class HolidayManager : public Engine::Service {
public:
    explicit HolidayManager(Engine::Context& context);

    bool IsChristmas() const;
    bool IsHalloween() const;
    bool IsEaster() const;

    // The quests of the running holidays, in the order in which a session starts them.
    std::vector<const GameDatabase::QuestModel*> RunningQuests() const;

    static DateTime EasterSunday(int year); // for the years 1900 to 2099

private:
    const GameDatabase::SpecialEventSettings& Settings() const;

    const GameDatabase::Database& _database;
    const InternetTimeService& _time;
};

} // namespace Game
