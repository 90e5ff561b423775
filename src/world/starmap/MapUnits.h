#pragma once

#include "world/galaxy/stars/Star.h"

namespace Galaxy {

// The galaxy's model counts in steps between stars. The map draws each step as this many world units.
inline constexpr float DistanceBetweenStars = 5;

inline Common::Vector2 PositionOnMap(Star star) {
    return star.Position() * DistanceBetweenStars;
}

// The order in which the map's pictures cover each other, from back to front.
namespace MapDepth {
enum : int { Backdrop, Borders, Rings, Halos, Stars, Bodies, Shadows, Rims, Ships, MotherShip };
}

} // namespace Galaxy
