#include "world/game/time/InternetTimeService.h"

#include "engine/Time.h"

namespace Game {
namespace {

constexpr double SecondsBetweenRequests = 30 * 60;

} // namespace

InternetTimeService::InternetTimeService(Engine::Context& context)
    : _source(context),
      _time(context),
      _timeReceived(context) {}

void InternetTimeService::Tick(float) {
    if (_nextRequestTime && _time.UnscaledSinceStart() >= *_nextRequestTime) Request();
}

void InternetTimeService::Request() {
    _nextRequestTime = _time.UnscaledSinceStart() + SecondsBetweenRequests;
    _source.Request([this](const TimeSource::Answer& answer) { Receive(answer); });
}

void InternetTimeService::Receive(const TimeSource::Answer& answer) {
    if (!answer.Error.empty()) {
        Common::Trace::LogError("Error fetching time: " + answer.Error);
        _nextRequestTime.reset();
        return;
    }
    _received = answer.Time;
    _timeReceived.Fire(answer.Time);
}

} // namespace Game
