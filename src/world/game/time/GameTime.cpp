#include "world/game/time/GameTime.h"

#include "common/values/Money.h"
#include "engine/Time.h"
#include "session/SessionData.h"
#include "world/game/StateSignals.h"
#include "world/game/time/DateTime.h"

#include <stdexcept>

namespace Game {
namespace {

// A frame of this many seconds means that the program was suspended.
constexpr float SuspendedFrame = 60;

bool StopsTheClock(StateType state) {
    using enum StateType;
    return state == Initialization || state == MainMenu || state == SkillTree || state == ShipEditor ||
           state == Dialog || state == Testing || state == DailyReward || state == Starlore;
}

} // namespace

GameTime::GameTime(Engine::Context& context) : _session(context), _time(context) {
    _subscriptions += context.Get<Session::SessionDataLoadedSignal>().Subscribe(
        [this] { _totalPlayTime = _session->Game.TotalPlayTime(); });
    _subscriptions +=
        context.Get<GameStateChangedSignal>().Subscribe([this](StateType state) { _isPaused = StopsTheClock(state); });
}

void GameTime::Tick(float) {
    const double seconds = _time.UnscaledElapsed();
    if (!_session.IsGameStarted() || _isPaused || seconds <= 0 || seconds >= SuspendedFrame) return;
    _totalPlayTime = Common::Money::SafeAdd(_totalPlayTime, static_cast<std::int64_t>(seconds * TicksPerSecond));
}

void GameTime::Save() {
    if (_session->Game.TotalPlayTime() > _totalPlayTime)
        return Common::Trace::LogException(std::logic_error("The saved play time is ahead of the clock"));
    _session->Game.SetTotalPlayTime(_totalPlayTime);
}

} // namespace Game
