#include "world/arena/ArenaTimeManager.h"

#include "session/GameTime.h"
#include "session/SessionData.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace Game {

ArenaTimeManager::ArenaTimeManager(Session::SessionData& session, Clock now)
    : _session(session),
      _now(std::move(now)) {}

std::int64_t ArenaTimeManager::CurrentTime() const {
    const auto now = _now();
    const std::int64_t lastFight = _session->Pvp.LastFightTime;
    if (lastFight == 0 || _lastFightDataReceivedTime == 0) return now;
    const auto sinceLastFight = _timeFromLastFight + std::max<std::int64_t>(0, now - _lastFightDataReceivedTime);
    return Session::Difference(lastFight, -sinceLastFight); // a sum that a damaged game can't overflow
}

std::int64_t ArenaTimeManager::SinceTimerStart(std::int64_t time) const {
    return Session::Difference(time, _session->Pvp.TimerStartTime);
}

// A clock that was set back takes tickets away, but never more than there are.
int ArenaTimeManager::AvailableBattles() const {
    if (_session->Pvp.TimerStartTime == 0) return ArenaMaxBattles;
    const auto missing = _session->Pvp.FightsFromTimerStart - SinceTimerStart(CurrentTime()) / ArenaRecoveryTime;
    return ArenaMaxBattles - static_cast<int>(std::clamp<std::int64_t>(missing, 0, ArenaMaxBattles));
}

std::int64_t ArenaTimeManager::TimeToNextBattle() const {
    if (_session->Pvp.TimerStartTime == 0) return 0;
    const auto elapsed = SinceTimerStart(CurrentTime());
    if (elapsed < 0) return ArenaRecoveryTime;
    if (elapsed / ArenaRecoveryTime >= _session->Pvp.FightsFromTimerStart) return 0;
    return ArenaRecoveryTime - elapsed % ArenaRecoveryTime;
}

// The present is measured from the fight that was saved, before that is moved to where the device's clock sees it.
void ArenaTimeManager::OnLastFightTimeReceived(std::int64_t timeFromLastFight) {
    _lastFightDataReceivedTime = _now();
    _timeFromLastFight = timeFromLastFight;
    const auto time = CurrentTime();
    _session->Pvp.LastFightTime = _lastFightDataReceivedTime - timeFromLastFight;
    OnServerTimeReceived(time);
}

void ArenaTimeManager::OnServerTimeReceived(std::int64_t time) {
    const auto& pvp = _session->Pvp;
    if (pvp.TimerStartTime != 0 && SinceTimerStart(time) / ArenaRecoveryTime >= pvp.FightsFromTimerStart) StopTimer();
}

void ArenaTimeManager::DecreaseAvailableBattles() {
    auto& pvp = _session->Pvp;
    if (pvp.TimerStartTime == 0) pvp.TimerStartTime = CurrentTime();
    const int spent = pvp.FightsFromTimerStart;
    if (spent < std::numeric_limits<int>::max()) pvp.FightsFromTimerStart = spent + 1;
}

void ArenaTimeManager::IncreaseAvailableBattles(int count) {
    const int spent = _session->Pvp.FightsFromTimerStart;
    if (count > 0 && count < spent)
        _session->Pvp.FightsFromTimerStart = spent - count;
    else
        StopTimer();
}

void ArenaTimeManager::StopTimer() {
    _session->Pvp.FightsFromTimerStart = 0;
    _session->Pvp.TimerStartTime = 0;
}

void ArenaTimeManager::Reset() {
    _lastFightDataReceivedTime = 0;
    _timeFromLastFight = _timeFromLastUpdate = TicksPerDay;
}

} // namespace Game
