#include "world/quests/offers/QuestGiver.h"

#include "common/math/Random.h"
#include "database/records/Quests.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/galaxy/stars/StarData.h"
#include "world/quests/FactionFilter.h"
#include "world/quests/QuestWorld.h"
#include "world/quests/requirements/Requirement.h"

#include <algorithm>

using GameDatabase::QuestOriginType;

namespace Quests {

int QuestGiver::GetStartSystem(int currentStarId, int seed) {
    switch (_origin.Type) {
    case QuestOriginType::CurrentStar: return currentStarId;
    case QuestOriginType::CurrentFactionBase: return _world.RegionOf(currentStarId).HomeStar();
    case QuestOriginType::RandomFactionBase: return GetRandomFactionBase(currentStarId, seed);
    case QuestOriginType::HomeStar: return Galaxy::StarData::HomeStarId;
    case QuestOriginType::RandomStar: {
        Common::Random random(seed);
        return QuestWorld::RandomStarAtDistance(currentStarId, _origin.MinDistance, _origin.MaxDistance, random);
    }
    }
    return NoStar;
}

int QuestGiver::GetRandomFactionBase(int currentStarId, int seed) {
    auto& regions = _world.Regions();
    if (!_adjacentRegions) {
        _adjacentRegions.emplace();
        const int maxDistance = std::max(_origin.MinDistance, _origin.MaxDistance);
        for (const auto* region : regions.GetAdjacentRegions(currentStarId, _origin.MinDistance, maxDistance))
            _adjacentRegions->push_back(region->Id());
    }

    const int count = static_cast<int>(_adjacentRegions->size());
    const int first = Common::Random(seed).Next(count);
    for (int i = 0; i < count; ++i) {
        const auto& region = regions[(*_adjacentRegions)[(first + i) % count]];
        if (IsSuitable(region)) return region.HomeStar();
    }
    return NoStar;
}

bool QuestGiver::IsSuitable(const Galaxy::Region& region) const {
    if (region.Id() == Galaxy::Region::PlayerHomeRegionId || region.IsUnoccupied()) return false;
    if (!FactionFilter(&_origin.Factions).IsSuitableForBase(region.Faction()) || !region.IsVisited()) return false;

    const GameDatabase::Range relations{_origin.MinRelations, std::max(_origin.MinRelations, _origin.MaxRelations)};
    return (relations.Min == 0 && relations.Max == 0) || relations.Contains(region.PlayerReputation());
}

} // namespace Quests
