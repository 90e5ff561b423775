#pragma once

namespace Session::Legacy {

// The id of the faction that held a region in the versions that did not store it, but drew it from the game's seed.
int RegionFaction(int region, int gameSeed);

} // namespace Session::Legacy
