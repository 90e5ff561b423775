#pragma once

#include "database/records/Forward.h"
#include "database/Types.h"
#include "session/model/SaveGameData.h"

#include <optional>

namespace Session {

// Whose the regions of the galaxy are, and how strong their bases.
class RegionData {
public:
    using FactionId = GameDatabase::ItemId<GameDatabase::Faction>;

    explicit RegionData(Model::SaveGameData& model) : _regions(model.Regions), _achievements(model.Achievements) {}

    // Regions whose faction is known.
    int ExploredRegionCount() const { return _regions.Factions.Count(); }
    std::vector<std::int32_t> Regions() const { return _regions.Factions.Keys(); }
    std::optional<FactionId> TryGetRegionFactionId(std::int32_t regionId) const;
    void SetRegionFactionId(std::int32_t regionId, FactionId faction);

    bool IsRegionCaptured(std::int32_t regionId) const { return _regions.CapturedBases.Get(regionId); }
    void SetRegionCaptured(std::int32_t regionId, bool captured) { _regions.CapturedBases.Set(regionId, captured); }
    std::vector<FactionId> GetCapturedFactions() const; // one for each captured region

    // What became of the base later doesn't matter.
    void RecordBaseTakenFrom(FactionId faction);
    bool HasTakenBaseFrom(FactionId faction) const;

    // Regions whose base has been seen.
    std::vector<std::int32_t> DiscoveredRegions() const { return _regions.MilitaryPower.Keys(); }
    std::optional<std::uint32_t> TryGetStarbaseDefensePower(std::int32_t regionId) const;
    void SetStarbaseDefensePower(std::int32_t regionId, std::uint32_t power);

    void Reset(); // the bases' strength stays

private:
    Model::RegionData& _regions;
    Model::Achievements& _achievements;
};

} // namespace Session
