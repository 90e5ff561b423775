#pragma once

#include "common/values/ResourceIds.h"

namespace Galaxy {

enum class PlanetType { Gas, Barren, Terran, Asteroids, Infected };

// The picture of a planet in its star system. The same seed always gives the same one.
Common::SpriteId GetPlanetImage(PlanetType type, int seed);

} // namespace Galaxy
