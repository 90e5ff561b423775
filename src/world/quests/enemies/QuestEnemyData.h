#pragma once

#include "database/records/Forward.h"

#include <vector>

namespace Quests {

// The plan of a quest's battle. The default stands for no enemy.
struct QuestEnemyData {
    std::vector<const GameDatabase::ShipBuild*> EnemyFleet;
    const GameDatabase::CombatRules* Rules = nullptr; // none: the default rules
    int StarLevel = 0;
    int EnemyLevel = 0;
    int Seed = 0;
};

} // namespace Quests
