#pragma once

#include "world/quests/enemies/QuestEnemyData.h"

namespace GameDatabase {
class Database;
}

namespace Quests {

struct QuestInfo;

// Picks the ships of a fleet record. The same record and quest always give the same ones, so the enemy that a player is
// shown is the enemy that attacks.
QuestEnemyData CreateCombatPlan(const GameDatabase::Fleet& enemy, const QuestInfo& quest,
                                const GameDatabase::Database& database);

} // namespace Quests
