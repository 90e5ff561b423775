#pragma once

#include "common/Signal.h"
#include "engine/Context.h"

#include <atomic>
#include <cstdint>
#include <thread>

namespace Services {

class Application;

// A watchdog thread that logs an error when the active program has had no frame for half a minute. The program does
// not start it: add it to the list of services when you hunt a freeze.
class FreezeDetector : public Engine::Service {
public:
    explicit FreezeDetector(Engine::Context& context);
    void Initialize() override; // Starts the thread, which ends with the detector.
    void Tick(float elapsedTime) override;

    // The thread calls this every five seconds, with the UTC clock in ticks.
    void Judge(std::int64_t now) const;

private:
    void OnGamePaused();
    void UpdateTime();
    void Watch(const std::stop_token& stop) const;

    const Application& _application;
    Common::Subscription _gamePaused;

    std::atomic<bool> _paused = false;
    std::atomic<std::int64_t> _lastTickTime = 0; // It is 0 before the first frame.
    std::jthread _thread;
};

} // namespace Services
