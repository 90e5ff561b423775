#include "world/encounters/LocalEvent.h"

#include "session/SessionData.h"
#include "world/encounters/Encounters.h"
#include "world/encounters/QuestEvent.h"
#include "world/galaxy/stars/Star.h"
#include "world/game/time/DateTime.h"

#include <stdexcept>

namespace Galaxy {
namespace {

constexpr int FewestDormantDays = 5;
constexpr int DormantDaysSpread = 25;

} // namespace

bool LocalEvent::IsActive() const {
    const auto completed = _world->Session->Events.CompletedTime(_starId);
    const auto dormantDays = FewestDormantDays + completed % DormantDaysSpread;
    return Session::Difference(Engine::Time::UtcTicks(), completed) > dormantDays * Game::TicksPerDay;
}

void LocalEvent::Start() const {
    if (!IsActive()) throw std::logic_error("The beacon is dormant");

    // The time of the last visit makes it another quest each time.
    const auto completed = Common::Wrap(_world->Session->Events.CompletedTime(_starId));
    _world->QuestEvents.Fire(
        Quests::QuestEvent::BeaconActivated(_starId, Common::Wrap(std::int64_t(completed) + Seed())));
    _world->Session->Events.Complete(_starId);
    NotifyChanged();
}

} // namespace Galaxy
