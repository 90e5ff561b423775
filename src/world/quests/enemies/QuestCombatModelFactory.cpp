#include "world/quests/enemies/QuestCombatModelFactory.h"

#include "database/Database.h"
#include "world/battle/fleets/Fleets.h"
#include "world/battle/model/CombatModelBuilder.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/quests/enemies/QuestEnemyData.h"
#include "world/quests/loot/Loot.h"

namespace Quests {

QuestCombatModelFactory::QuestCombatModelFactory(Engine::Context& context)
    : _database(context),
      _playerFleet(context),
      _builder(context) {}

Galaxy::Fleet QuestCombatModelFactory::CreateEnemyFleet(const QuestEnemyData& enemy) const {
    return Galaxy::CommonFleet(_database, enemy.EnemyFleet, enemy.EnemyLevel, enemy.Seed);
}

std::shared_ptr<Game::CombatModel> QuestCombatModelFactory::CreateCombatModel(const QuestEnemyData& enemy,
                                                                              const Loot& specialLoot) const {
    return _builder.Build({.PlayerFleet = Galaxy::Fleets::Player(_playerFleet, _database),
                           .EnemyFleet = CreateEnemyFleet(enemy),
                           .Rules = enemy.Rules,
                           .StarLevel = enemy.StarLevel,
                           .SpecialRewards = specialLoot.ToProducts()});
}

} // namespace Quests
