#include "common/Trace.h"
#include "engine/Time.h"
#include "session/content/StarMapData.h"
#include "session/legacy/keyed/RegionFaction.h"
#include "session/legacy/keyed/Sections.h"

#include <cstdint>
#include <string>

namespace Session::Legacy {
namespace {

// Of versions 1 and 2 only the zoom is left: the player starts again at the galaxy's centre.
void ReadEarliestStarMap(Block& block, Model::StarMapData& map) {
    block.Skip<std::int32_t, std::int32_t>(); // the position and the one before it
    if (block.Version() == 2) {
        map.MapModeZoom = block.ReadFloat();
        return;
    }
    map.MapModeZoom = 1;
    for (int list = 0; list < 2; ++list) block.ForEach([&] { block.Skip<std::int32_t>(); }); // of stars
}

// Version 3 kept a time for each visited star: above 0 once the star was cleared of enemies.
std::int32_t ReadOccupantFromTime(Block& block) {
    return static_cast<std::int32_t>(block.ReadLong() > 0 ? Occupant::Empty : Occupant::Unknown);
}

} // namespace

void ReadStarMap(Block& block, ImportedGame& game) {
    auto& map = game.Data.StarMap;
    if (block.Version() < 3) return ReadEarliestStarMap(block, map);

    map.PlayerPosition = block.ReadInt();
    block.Skip<std::int32_t>(); // the position before it
    map.MapModeZoom = block.ReadFloat();
    if (block.Version() == 3) {
        block.ReadInto(game.Old.Occupants, [&] { return ReadOccupantFromTime(block); });
        map.StarModeZoom = block.ReadFloat();
        return;
    }

    map.StarModeZoom = block.ReadFloat();
    block.ReadInto(game.Old.Occupants);
    block.ReadInto(map.PlanetData);
    if (block.Version() < 7) map.PlanetData.Clear();
    block.Version() == 4 ? block.ReadAppendedInto(map.Bookmarks) : block.ReadInto(map.Bookmarks);
}

void ReadRegions(Block& block, ImportedGame& game) {
    if (block.Version() == 1) return;
    auto& factions = game.Data.Regions.Factions;
    block.ReadInto(game.Old.DefeatedFleets);
    if (block.Version() == 3) return block.ReadInto(factions);
    for (const int region : game.Old.DefeatedFleets.Keys()) factions.Add(region, RegionFaction(region, game.Seed));
}

void ReadWormholes(Block& block, ImportedGame& game) {
    block.ForEach([&] {
        const auto first = block.ReadInt();
        const auto second = block.ReadInt();
        game.Data.Wormholes.Routes.SetValue(first, second);
        game.Data.Wormholes.Routes.SetValue(second, first);
    });
}

void ReadBosses(Block& block, ImportedGame& game) {
    if (block.Version() == 1) { // It lists only the stars, so each boss counts as defeated once, just now.
        Common::Trace::Log("BossData.Upgrade_1_2");
        const BossInfo defeated{.DefeatCount = 1, .LastDefeatTime = Engine::Time::UtcTicks()};
        block.ForEach([&] { game.Old.Bosses.TryAdd(block.ReadInt(), defeated); });
        return;
    }
    block.ReadInto(game.Old.Bosses, [&] {
        const auto count = block.ReadInt();
        return BossInfo{.DefeatCount = count, .LastDefeatTime = block.ReadLong()};
    });
}

void ReadEvents(Block& block, ImportedGame& game) {
    if (block.Version() == 3) block.ReadInto(game.Old.CompletedEvents);
}

void ReadCommonObjects(Block& block, ImportedGame& game) {
    if (block.Version() == 1) return;
    auto& objects = game.Data.CommonObjects;
    block.ReadInto(objects.LongValues);
    block.Version() == 2 ? block.ReadAppendedInto(objects.IntValues) : block.ReadInto(objects.IntValues);
}

// A star must not come twice. An item may, and its later purchase counts.
void ReadShop(Block& block, ImportedGame& game) {
    if (block.Version() < 3) return;
    block.ReadInto(game.Old.Purchases, [&] {
        ObservableMap<std::string, PurchaseInfo> market;
        block.ForEach([&] {
            const auto item = block.ReadString();
            const auto quantity = block.ReadInt();
            market.SetValue(item, {.Time = block.ReadLong(), .Quantity = quantity});
        });
        return market;
    });
}

} // namespace Session::Legacy
