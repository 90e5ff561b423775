/*
 * Narrows lists of components and factions by one condition at a time. Each method hands a test to
 * `Where` and returns a list of the same type, so calls can be chained, as CanGiveTechPoints does
 * with WithTechTree.
 */
#include "database/RecordLists.h"

#include "database/records/Components.h"
#include "database/records/Factions.h"

namespace GameDatabase {

ComponentList ComponentList::Common() const {
    return Where([](const Component& component) { return component.Availability == Availability::Common; });
}

ComponentList ComponentList::CommonAndRare() const {
    return Where([](const Component& component) {
        return component.Availability == Availability::Common || component.Availability == Availability::Rare;
    });
}

ComponentList ComponentList::AvailableForMerchants() const {
    return Where([](const Component& component) { return !component.Faction->HideFromMerchants; });
}

ComponentList ComponentList::FilterByFaction(const Faction& faction) const {
    return Where([&](const Component& component) { return component.Faction == &faction; });
}

ComponentList ComponentList::FilterByFactionOrEmpty(const Faction& faction) const {
    // Factions are compared by address, not by id. The argument must therefore be the very record
    // that the components point to; one kept from an earlier load would match none of the new
    // ones.
    return Where([&](const Component& component) {
        return component.Faction == &faction || component.Faction == &Faction::Empty();
    });
}

ComponentList ComponentList::LevelLessOrEqual(int level) const {
    // A negative level counts as 0, so components of level 0 still pass at -5.
    return Where([=](const Component& component) { return component.Level <= std::max(level, 0); });
}

FactionList FactionList::WithTechTree() const {
    return Where([](const Faction& faction) { return !faction.HideResearchTree; });
}

FactionList FactionList::CanGiveTechPoints(int distance) const {
    // The limit is inclusive: a home star at distance 30 passes for 30.
    return WithTechTree().Where([=](const Faction& faction) { return faction.HomeStarDistance <= distance; });
}

FactionList FactionList::ValidForMerchants() const {
    return Where([](const Faction& faction) { return !faction.HideFromMerchants; });
}

FactionList FactionList::WithStarbases(int distance) const {
    return Where(
        [=](const Faction& faction) { return !faction.NoTerritories && faction.HomeStarRange.Contains(distance); });
}

} // namespace GameDatabase
