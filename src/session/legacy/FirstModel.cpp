/*
 * Loads a saved game of version 1 in two steps. Read puts the sections that still have today's
 * form straight into the new model and keeps the others in this object. Upgrade then converts
 * those, and it needs the start time and the seed of the new model's game section, so it must run
 * after that section is filled.
 */
#include "session/legacy/FirstModel.h"

#include "common/Trace.h"
#include "session/GameTime.h"
#include "session/model/Coding.h"
#include "session/StarLayout.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace Session::Legacy {
namespace {

// A region's base was weakened by each fleet that the player defeated.
std::uint32_t MilitaryPower(int region, int defeatedFleets, int gameSeed) {
    const auto home = StarLayout::GetStarPosition(RegionLayout::GetRegionHomeStar(region), gameSeed);
    const auto distance = static_cast<std::int64_t>(std::nearbyint(double(home.Length())));
    // A base 40 away whose region lost 3 fleets has 300 + 200 - 30 = 470. The cap applies before
    // the fleets are taken off, and the floor after: at distance 200, 1300 is cut to 1000, and 100
    // lost fleets leave 0, which is raised to 50. The signed type lets the difference fall below 0
    // before it is raised.
    const auto power = std::min<std::int64_t>(300 + 5 * distance, 1000) - std::int64_t(10) * defeatedFleets;
    return static_cast<std::uint32_t>(std::max<std::int64_t>(power, 50));
}

// A bitset takes rising ids at its end. In any other order each id would move all those behind it.
// The id -1 names no star or region and does not fit in a bitset. It is left out, so that the game still loads.
std::vector<std::pair<std::uint32_t, int>> SortedById(const ObservableMap<int, int>& values) {
    std::vector<std::pair<std::uint32_t, int>> sorted;
    for (const auto& [id, value] : values)
        if (id != -1) sorted.emplace_back(static_cast<std::uint32_t>(id), value);
    std::ranges::sort(sorted);
    return sorted;
}

} // namespace

void FirstModel::Read(Model::Reader& reader) {
    auto& m = _model;
    // The sections have no names here, so this order has to be that of the saved data.
    reader.ReadAll(m.Game, m.Achievements, Bosses, m.CommonObjects, CompletedEvents, m.Fleet, m.Iap, m.Pvp);
    reader.ReadAll(Components, m.Inventory.Satellites, m.Quests, DefeatedFleets, m.Regions.Factions, m.Research,
                   m.Resources, Purchases, m.Social);
    reader.ReadAll(m.StarMap.PlayerPosition, m.StarMap.MapModeZoom, m.StarMap.StarModeZoom, Occupants,
                   m.StarMap.PlanetData, m.StarMap.Bookmarks);
    reader.ReadAll(m.Statistics, m.Upgrades, m.Wormholes);
}

void FirstModel::Upgrade() const {
    Common::Trace::LogWarning("Upgrading savegame from v1.0 to v2.0");
    const auto hours = [&](std::int64_t ticks) {
        return TicksToGameTime(ticks, _model.Game.StartTime, TimeUnits::Hours);
    };

    for (const auto& [star, boss] : Bosses)
        _model.Bosses.Bosses.Add(star, {boss.DefeatCount, hours(boss.LastDefeatTime)});
    // One number held two facts. From 0 up it counts defeated fleets and becomes a power; below 0
    // it marks a captured base, which gets no power and goes into the bitset below.
    for (const auto& [region, count] : DefeatedFleets)
        if (count >= 0) _model.Regions.MilitaryPower.Add(region, MilitaryPower(region, count, _model.Game.Seed));
    for (const auto& [region, count] : SortedById(DefeatedFleets))
        if (count < 0) _model.Regions.CapturedBases.Add(region);
    for (const auto& [star, time] : CompletedEvents) _model.Events.CompletedTime.Add(star, hours(time));

    for (const auto& [id, occupant] : SortedById(Occupants)) {
        // Being listed at all means visited, so a star with occupant 0 is added here and to
        // neither set below.
        _model.StarMap.DiscoveredStars.Add(id);
        if (occupant == 1 || occupant == 2) _model.StarMap.SecuredStars.Add(id);
        if (occupant == 2 || occupant == 3) _model.StarMap.EnemiesOnStars.Add(id);
    }
    for (const auto& [star, items] : Purchases) {
        Model::PurchasesMap purchases(&_model);
        for (const auto& [item, purchase] : items) purchases.Add(item, {hours(purchase.Time), purchase.Quantity});
        _model.Shop.Purchases.Add(star, purchases);
    }
    for (const auto& [component, quantity] : Components)
        _model.Inventory.Components.Add(UnpackComponent(component), quantity);
}

// 0x0000000502030400 gives id 5, quality 2, modification 3 and level 4: each cast drops the bits
// above its field. A negative value gets the id 0, but its other fields are still taken from its
// bits.
Model::InventoryComponentInfo UnpackComponent(std::int64_t value) {
    return {.Id = value < 0 ? 0 : static_cast<std::uint32_t>(value >> 32),
            .Quality = static_cast<std::uint8_t>(value >> 24),
            .Modification = static_cast<std::uint8_t>(value >> 16),
            .UpgradeLevel = static_cast<std::uint8_t>(value >> 8)};
}

} // namespace Session::Legacy
