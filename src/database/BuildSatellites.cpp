/*
 * Changes a loaded build in place: records are handed out const, so the cast is needed to remount
 * satellites.
 */
#include "database/BuildSatellites.h"

#include "database/records/Builds.h"

namespace GameDatabase {

void SetSatellites(const ShipBuild& build, const SatelliteBuild* left, const SatelliteBuild* right) {
    auto& edited = const_cast<ShipBuild&>(build);
    edited.LeftSatelliteBuild = left;
    edited.RightSatelliteBuild = right;
}

} // namespace GameDatabase
