#include "world/quests/FactionFilter.h"

#include "database/records/Factions.h"

#include <algorithm>
#include <stdexcept>

using GameDatabase::FactionFilterType;

namespace Quests {

bool FactionFilter::Matches(const Faction& faction, const Faction* starFaction) const {
    if (!_factions) return true;
    const bool isListed = std::ranges::find(_factions->List, &faction) != _factions->List.end();
    switch (_factions->Type) {
    case FactionFilterType::AllButList: return !isListed;
    case FactionFilterType::ListOnly: return isListed;
    case FactionFilterType::StarOwnersAndList: return isListed || &faction == starFaction;
    case FactionFilterType::AllAvailable: return false;
    }
    throw std::invalid_argument("Invalid type of faction filter");
}

// What "available" means depends on who asks.
bool FactionFilter::Admits(const Faction& faction, bool isAvailable) const {
    if (_factions && _factions->Type == FactionFilterType::AllAvailable) return isAvailable;
    return Matches(faction, _starFaction);
}

bool FactionFilter::IsSuitableForFleet(const Faction& faction) const {
    return Admits(faction, !faction.NoWanderingShips && faction.WanderingShipsRange.Contains(_level));
}

bool FactionFilter::IsSuitableForLoot(const Faction& faction) const {
    return Admits(faction, !faction.HideFromMerchants && _level >= faction.HomeStarDistance);
}

bool FactionFilter::IsSuitableForResearch(const Faction& faction) const {
    return Admits(faction, !faction.HideResearchTree && _level >= faction.HomeStarDistance);
}

bool FactionFilter::IsSuitableForBase(const Faction& faction) const {
    return Admits(faction, !faction.NoTerritories && faction.HomeStarRange.Contains(_level));
}

} // namespace Quests
