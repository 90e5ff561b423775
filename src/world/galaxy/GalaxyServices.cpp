#include "world/galaxy/GalaxyServices.h"

#include "world/galaxy/Planet.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/galaxy/stars/StarMap.h"

namespace Galaxy {

void AddGalaxy(Engine::Context& context) {
    context.Add<BaseCapturedSignal>();
    context.Add<RegionFleetDefeatedSignal>();
    context.Add<StarContentChangedSignal>();

    context.Add<RegionMap>();
    context.Add<StarMap>();
    context.Add<StarData>();
    context.Add<Planet::Factory>();
}

} // namespace Galaxy
