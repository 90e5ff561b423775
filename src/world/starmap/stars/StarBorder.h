#pragma once

#include "engine/graphics/Shape.h"
#include "world/galaxy/stars/Star.h"

namespace Galaxy {

// The stretch of a hostile region's border that passes around one of its stars, in world units from that star. The
// stretches of neighbouring stars join into one smooth band. Neutral space and captured regions have none.
Engine::Shape CreateStarBorder(Star star, const StarData& stars);

} // namespace Galaxy
