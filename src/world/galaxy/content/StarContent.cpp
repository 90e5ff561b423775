#include "world/galaxy/content/StarContent.h"

#include "world/game/RandomGenerator.h"
#include "world/galaxy/content/StarContents.h"
#include "world/galaxy/stars/Star.h"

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

} // namespace Galaxy
