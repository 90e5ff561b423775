#include "world/encounters/fights/Hive.h"

#include "world/encounters/Encounters.h"

namespace Galaxy {

bool Hive::IsDefeated() const {
    return _world->Planets.Create(_starId, Planet::InfectedPlanetId).IsFullyExplored();
}

} // namespace Galaxy
