#include "session/content/RegionData.h"

#include <algorithm>

namespace Session {
namespace {

// Old games may hold lower numbers with other meanings.
std::int32_t TakenBaseAchievement(RegionData::FactionId faction) {
    return Common::Wrap(std::int64_t{1000} + faction.Value);
}

} // namespace

std::optional<RegionData::FactionId> RegionData::TryGetRegionFactionId(std::int32_t regionId) const {
    if (!_regions.Factions.ContainsKey(regionId)) return std::nullopt;
    return _regions.Factions[regionId];
}

void RegionData::SetRegionFactionId(std::int32_t regionId, FactionId faction) {
    _regions.Factions.SetValue(regionId, faction.Value);
}

std::vector<RegionData::FactionId> RegionData::GetCapturedFactions() const {
    // This walks the known regions, because the captured set of a damaged game may hold billions of ids.
    auto regions = Regions();
    std::ranges::sort(regions);
    std::vector<FactionId> factions;
    for (const auto region : regions)
        if (IsRegionCaptured(region)) factions.push_back(_regions.Factions[region]);
    return factions;
}

void RegionData::RecordBaseTakenFrom(FactionId faction) {
    _achievements.UnlockAchievement(TakenBaseAchievement(faction));
}

// Old games have recorded nothing.
bool RegionData::HasTakenBaseFrom(FactionId faction) const {
    return _achievements.IsUnlocked(TakenBaseAchievement(faction)) ||
           std::ranges::count(GetCapturedFactions(), faction) > 0;
}

std::optional<std::uint32_t> RegionData::TryGetStarbaseDefensePower(std::int32_t regionId) const {
    if (!_regions.MilitaryPower.ContainsKey(regionId)) return std::nullopt;
    return _regions.MilitaryPower[regionId];
}

void RegionData::SetStarbaseDefensePower(std::int32_t regionId, std::uint32_t power) {
    _regions.MilitaryPower.SetValue(regionId, power);
}

void RegionData::Reset() {
    _regions.Factions.Clear();
    _regions.CapturedBases.Clear();
}

} // namespace Session
