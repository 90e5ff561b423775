#include "engine/Time.h"

#include "engine/platform/WallClock.h"

#include <algorithm>
#include <chrono>

namespace Engine {

void Time::Advance(float seconds) {
    _unscaledElapsed = seconds;
    _unscaledSinceStart += seconds;
    _elapsed = std::min(seconds, LongestFrame) * _scale;
    _sinceStart += _elapsed;
    _sinceFixedStep += _elapsed;
}

bool Time::TakeFixedStep() {
    if (_sinceFixedStep < FixedStep) return false;
    _sinceFixedStep -= FixedStep;
    return true;
}

std::int64_t Time::UtcTicks() {
    constexpr std::int64_t UnixEpoch = 621355968000000000;
    const auto now = WallClock::Now().time_since_epoch();
    return UnixEpoch + std::chrono::duration_cast<std::chrono::nanoseconds>(now).count() / 100;
}

std::int64_t Time::UnixMilliseconds() {
    const auto now = WallClock::Now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

} // namespace Engine
