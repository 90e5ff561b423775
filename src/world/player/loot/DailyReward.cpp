#include "world/player/loot/DailyReward.h"

#include "engine/Time.h"
#include "services/GameSettings.h"
#include "session/GameTime.h"
#include "session/SessionData.h"
#include "session/StarLayout.h"
#include "world/game/time/InternetTimeService.h"
#include "world/player/loot/LootGenerator.h"

#include <algorithm>

namespace Player {

DailyReward::DailyReward(Engine::Context& context)
    : GameServiceBase(context),
      _session(context),
      _settings(context),
      _time(context),
      _loot(context),
      _rewardAvailable(context) {
    _subscriptions +=
        context.Get<Game::ServerTimeReceivedSignal>().Subscribe([this](Game::DateTime time) { CheckForReward(time); });
}

int DailyReward::LastRewardDay() const {
    return std::max<int>(_session->Social.LastDailyRewardDate, _settings.LastDailyRewardDate);
}

bool DailyReward::IsRewardExists(int day) const {
    return day > LastRewardDay();
}

bool DailyReward::IsRewardExists() const {
    if (!_session.IsGameStarted() || !_time.HasBeenReceived()) return false;
    const auto age = Session::Difference(Engine::Time::UtcTicks(), _session->Game.GameStartTime());
    return age >= Game::TicksPerDay && IsRewardExists(_time.TotalDays());
}

void DailyReward::OnSessionCreated() {
    if (_time.HasBeenReceived()) CheckForReward(_time.DateTime());
}

void DailyReward::CheckForReward(Game::DateTime time) {
    if (!_session.IsGameStarted()) return;

    // A last reward that lies in the future means that the clock has gone back. The streak ends.
    const int today = time.TotalDays();
    if (auto& social = _session->Social; today < social.LastDailyRewardDate) {
        social.LastDailyRewardDate = today;
        social.FirstDailyRewardDate = 0;
    }
    if (today < _settings.LastDailyRewardDate) _settings.LastDailyRewardDate = today;

    if (IsRewardExists(today)) _rewardAvailable.Fire();
}

Products DailyReward::CollectReward() {
    const int today = _time.TotalDays();
    if (!_time.HasBeenReceived() || !IsRewardExists(today)) return {};
    const int level = Session::StarLayout::GetStarLevel(_session->StarMap.FurthestVisitedStar(), 0);
    return _loot.GetDailyReward(ContinueStreak(today), level, today);
}

// Gives the number of days in a row, today included.
int DailyReward::ContinueStreak(int today) {
    auto& social = _session->Social;
    if (LastRewardDay() != today - 1 || social.FirstDailyRewardDate == 0) social.FirstDailyRewardDate = today;
    social.LastDailyRewardDate = today;
    _settings.LastDailyRewardDate = today;
    return Common::Money::ToInt(std::int64_t(today) - social.FirstDailyRewardDate + 1);
}

} // namespace Player
