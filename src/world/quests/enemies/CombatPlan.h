#pragma once

#include "world/quests/enemies/QuestEnemyData.h"

namespace Common {
class Random;
}
namespace GameDatabase {
class Database;
}

namespace Quests {

struct QuestInfo;

// Picks the ships of a fleet record. The same record and quest always give the same ones, so the enemy that a player is
// shown is the enemy that attacks.
QuestEnemyData CreateCombatPlan(const GameDatabase::Fleet& enemy, const QuestInfo& quest,
                                const GameDatabase::Database& database);

// How many random ships come: one near home, four to eight far out.
int FleetSize(int distance, Common::Random& random);

} // namespace Quests
