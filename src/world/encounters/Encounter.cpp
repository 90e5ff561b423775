#include "world/encounters/Encounter.h"

#include "common/math/Wrap.h"
#include "session/SessionData.h"
#include "world/encounters/Encounters.h"
#include "world/galaxy/stars/Star.h"
#include "world/game/RandomGenerator.h"

namespace Galaxy {

Star Encounter::Star() const {
    return {_starId, _world->Stars};
}

int Encounter::Seed() const {
    return Common::Wrap(std::int64_t(_starId) + _world->Random.Seed());
}

void Encounter::NotifyChanged() const {
    _world->ContentChanged.Fire(_starId);
}

void Encounter::RecordDefeat() const {
    _world->Session->Bosses.SetCompleted(_starId);
    NotifyChanged();
}

} // namespace Galaxy
