#include "engine/platform/WallClock.h"

#include <atomic>

namespace Engine {
namespace {

constexpr auto NotSet = WallClock::TimePoint::min();
std::atomic<WallClock::TimePoint> setTime = NotSet;

} // namespace

WallClock::TimePoint WallClock::Now() {
    const auto time = setTime.load();
    return time == NotSet ? std::chrono::system_clock::now() : time;
}

void WallClock::Set(std::optional<TimePoint> time) {
    setTime = time.value_or(NotSet);
}

} // namespace Engine
