#pragma once

#include "database/records/Factions.h"
#include "database/records/Quests.h"

#include <cstdint>

namespace Quests {

// Where a quest takes place, and the seed of everything that it leaves to chance. Loot that belongs to no quest, such
// as that of a code, takes the defaults.
struct QuestInfo {
    const GameDatabase::QuestModel* QuestModel = nullptr;
    const GameDatabase::Faction* Faction = &GameDatabase::Faction::Empty(); // It owns the star's region.
    int StarId = 0;
    int Level = 0;
    int Seed = 0;
    std::int64_t StartTime = 0; // play time

    int QuestId() const { return QuestModel ? QuestModel->Id.Value : 0; }
};

} // namespace Quests
