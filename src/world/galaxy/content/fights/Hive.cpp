#include "world/galaxy/content/fights/Hive.h"

#include "world/galaxy/content/StarContents.h"

namespace Galaxy {

bool Hive::IsDefeated() const {
    return _world->Planets.Create(_starId, Planet::InfectedPlanetId).IsFullyExplored();
}

} // namespace Galaxy
