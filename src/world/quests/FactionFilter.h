#pragma once

#include "database/records/Forward.h"

namespace GameDatabase {
struct RequiredFactions;
}

namespace Quests {

// Says which factions a quest may draw ships, loot or a base from. Without a record it admits them all.
class FactionFilter {
public:
    using Faction = GameDatabase::Faction;

    FactionFilter(const GameDatabase::RequiredFactions* factions, int level, const Faction& starFaction)
        : _factions(factions),
          _level(level),
          _starFaction(&starFaction) {}
    // For a choice that no star has a say in.
    explicit FactionFilter(const GameDatabase::RequiredFactions* factions) : _factions(factions) {}

    bool IsSuitable(const Faction& faction, const Faction& starFaction) const { return Matches(faction, &starFaction); }
    bool IsSuitableForFleet(const Faction& faction) const;
    bool IsSuitableForLoot(const Faction& faction) const;
    bool IsSuitableForResearch(const Faction& faction) const;
    bool IsSuitableForBase(const Faction& faction) const;

private:
    bool Matches(const Faction& faction, const Faction* starFaction) const;
    bool Admits(const Faction& faction, bool isAvailable) const;

    const GameDatabase::RequiredFactions* _factions;
    int _level = 0;
    const Faction* _starFaction = nullptr;
};

} // namespace Quests
