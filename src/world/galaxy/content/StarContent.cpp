#include "world/galaxy/content/StarContent.h"

#include "common/math/Wrap.h"
#include "session/SessionData.h"
#include "world/galaxy/content/StarContents.h"
#include "world/galaxy/stars/Star.h"
#include "world/game/RandomGenerator.h"

namespace Galaxy {

Star StarContent::Star() const {
    return {_starId, _world->Stars};
}

int StarContent::Seed() const {
    return Common::Wrap(std::int64_t(_starId) + _world->Random.Seed());
}

void StarContent::NotifyChanged() const {
    _world->ContentChanged.Fire(_starId);
}

void StarContent::RecordDefeat() const {
    _world->Session->Bosses.SetCompleted(_starId);
    NotifyChanged();
}

} // namespace Galaxy
