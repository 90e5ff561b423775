#include "world/quests/enemies/CombatPlan.h"

#include "constructor/Distance.h"
#include "database/records/All.h"
#include "database/ShipBuildQuery.h"
#include "world/quests/FactionFilter.h"
#include "world/quests/QuestInfo.h"

#include <algorithm>

using namespace GameDatabase;

namespace Quests {
namespace {

ShipBuildQuery::Builds CreateFleet(const Fleet& enemy, const Faction& faction, int level, int seed,
                                   const Database& database) {
    Common::Random random(seed);
    const FactionFilter filter(&enemy.Factions, level, faction);
    const int count = enemy.NoRandomShips ? 0 : Constructor::Distance::FleetSize(level, random);
    auto ships = ShipBuildQuery::EnemyShips(database)
                     .Common()
                     .FilterByStarDistance(level, ShipBuildQuery::FilterMode::SizeAndDifficulty)
                     .Where([&](const ShipBuild& build) { return filter.IsSuitableForFleet(*build.Ship->Faction); })
                     .SelectRandom(count, random)
                     .All();
    for (const auto* ship : enemy.SpecificShips)
        if (ship) ships.push_back(ship);
    Common::Shuffle(ships, random);
    return ships;
}

} // namespace

QuestEnemyData CreateCombatPlan(const Fleet& enemy, const QuestInfo& quest, const Database& database) {
    const int enemyLevel = std::max(0, quest.Level + enemy.LevelBonus);
    return {.EnemyFleet = CreateFleet(enemy, *quest.Faction, enemyLevel, quest.Seed, database),
            .Rules = enemy.CombatRules,
            .StarLevel = quest.Level,
            .EnemyLevel = enemyLevel,
            .Seed = quest.Seed};
}

} // namespace Quests
