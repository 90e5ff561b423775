#pragma once

#include "common/Signal.h"
#include "engine/Context.h"
#include "world/game/time/TimeSource.h"

#include <optional>

namespace Engine {
class Time;
}

namespace Game {

struct ServerTimeReceivedSignal : Common::Signal<DateTime> {};

// The date that daily rewards and holidays go by. It is asked for at the start and then every half hour, until a
// request fails.
class InternetTimeService : public Engine::Service {
public:
    explicit InternetTimeService(Engine::Context& context);
    void Initialize() override { Request(); }
    void Tick(float elapsedTime) override;

    bool HasBeenReceived() const { return _received.has_value(); }
    // The last answer, which stands still until the next one. Before the first it is the device's clock.
    Game::DateTime DateTime() const { return _received ? *_received : Game::DateTime::Now(); }
    int TotalDays() const { return DateTime().TotalDays(); }

private:
    void Request();
    void Receive(const TimeSource::Answer& answer);

    TimeSource& _source;
    const Engine::Time& _time;
    ServerTimeReceivedSignal& _timeReceived;
    std::optional<Game::DateTime> _received;
    std::optional<double> _nextRequestTime; // in seconds since the start; none after a failure
};

} // namespace Game
