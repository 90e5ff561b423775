#pragma once

#include "world/galaxy/stars/StarObjects.h"

namespace Galaxy {

class Encounters;

// Whether a star's object of that type is neither defeated nor completed nor dormant.
bool IsActive(StarObjectType type, int starId, const Encounters& encounters);

} // namespace Galaxy
