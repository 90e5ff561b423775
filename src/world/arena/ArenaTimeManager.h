#pragma once

#include "engine/Time.h"
#include "world/game/time/DateTime.h"

#include <cstdint>
#include <functional>

namespace Session {
class SessionData;
}

namespace Game {

// The tickets that fights in the arena cost. They are saved with the game, and come back one by one, counted from the
// moment when the first was spent. The server's word on the time since the last fight settles when all are back.
// All times are ticks.
class ArenaTimeManager {
public:
    static constexpr std::int64_t ArenaRecoveryTime = 10 * TicksPerMinute;
    static constexpr int ArenaMaxBattles = 10;

    using Clock = std::function<std::int64_t()>;
    explicit ArenaTimeManager(Session::SessionData& session, Clock now = Engine::Time::UtcTicks);

    std::int64_t CurrentTime() const;
    int AvailableBattles() const;
    std::int64_t TimeToNextBattle() const; // 0 when no ticket is missing
    bool ShouldUpdatePlayerData() const { return _timeFromLastUpdate > TicksPerHour; }

    void OnLastFightTimeReceived(std::int64_t timeFromLastFight);
    void OnServerTimeReceived(std::int64_t time);
    void OnLastUpdateTimeReceived(std::int64_t timeFromLastUpdate) { _timeFromLastUpdate = timeFromLastUpdate; }

    void DecreaseAvailableBattles();
    void IncreaseAvailableBattles(int count); // 0 gives all of them back
    void Reset();                             // It forgets what the server has said.

private:
    std::int64_t SinceTimerStart(std::int64_t time) const;
    void StopTimer();

    Session::SessionData& _session;
    Clock _now;
    std::int64_t _timeFromLastFight = TicksPerDay;
    std::int64_t _timeFromLastUpdate = TicksPerDay;
    std::int64_t _lastFightDataReceivedTime = 0;
};

} // namespace Game
