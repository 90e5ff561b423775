#pragma once

#include "engine/graphics/Sprite.h"

#include <vector>

namespace Engine {

// The edge around what a sprite covers, counter-clockwise, in units from its pivot. It leaves out holes, and strays
// from the true edge by about the tolerance at most. A picture of several large islands gets one edge around them all.
// A clear picture has none.
std::vector<Common::Vector2> TraceOutline(const Sprite& sprite, float tolerance);

} // namespace Engine
