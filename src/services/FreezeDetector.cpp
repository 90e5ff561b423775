#include "services/FreezeDetector.h"

#include "common/Trace.h"
#include "common/values/Ticks.h"
#include "engine/Time.h"
#include "services/Application.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <string>

using Common::EngineLog;

namespace Services {
namespace {

constexpr std::chrono::seconds Interval{5};
constexpr double LongestFrame = 30; // seconds

} // namespace

FreezeDetector::FreezeDetector(Engine::Context& context) : _application(context) {
    _gamePaused = context.Get<GamePausedSignal>().Subscribe([this](bool) { OnGamePaused(); });
}

void FreezeDetector::Initialize() {
    _thread = std::jthread([this](const std::stop_token& stop) { Watch(stop); });
}

void FreezeDetector::Tick(float) {
    UpdateTime();
}

// Frames go on while a dialog pauses the game. Only an inactive program may have none.
void FreezeDetector::OnGamePaused() {
    const bool paused = !_application.IsActive();
    EngineLog().Log(std::string("FreezeDetector: OnGamePaused(") + (paused ? "True" : "False") + ")");
    UpdateTime();
    _paused = paused;
}

void FreezeDetector::UpdateTime() {
    _lastTickTime = Engine::Time::UtcTicks();
}

void FreezeDetector::Watch(const std::stop_token& stop) const {
    EngineLog().Log("FreezeDetector thread started");
    std::mutex mutex;
    std::unique_lock lock(mutex);
    std::condition_variable_any sleep;
    while (!sleep.wait_for(lock, stop, Interval, [&] { return stop.stop_requested(); }))
        Judge(Engine::Time::UtcTicks());
}

void FreezeDetector::Judge(std::int64_t now) const {
    if (_paused) return;
    const std::int64_t last = _lastTickTime;
    const double seconds = last < 1 ? 0 : static_cast<double>(now - last) / Common::TicksPerSecond;
    EngineLog().Log("Freeze detector: " + std::to_string(seconds));
    if (seconds > LongestFrame) EngineLog().LogError("Freeze detected");
}

} // namespace Services
