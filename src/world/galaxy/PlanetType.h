#pragma once

#include "common/values/ResourceIds.h"

namespace Galaxy {

enum class PlanetType { Gas, Barren, Terran, Asteroids, Infected };

// The key of the type's name in the player's language.
const char* GetNameKey(PlanetType type);

// The picture of a planet in its star system. The same seed always gives the same one.
Common::SpriteId GetPlanetImage(PlanetType type, int seed);

} // namespace Galaxy
