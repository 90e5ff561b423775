#pragma once

#include "database/records/Forward.h"

namespace GameDatabase {

// Mounts other satellites on a build; none leaves a side empty. Whoever holds the build sees them at once, and
// `Database::SaveShipBuild` writes them into its mod.
void SetSatellites(const ShipBuild& build, const SatelliteBuild* left, const SatelliteBuild* right);

} // namespace GameDatabase
