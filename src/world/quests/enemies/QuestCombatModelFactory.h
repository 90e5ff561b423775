#pragma once

#include "engine/Context.h"
#include "world/battle/fleets/Fleet.h"

#include <memory>

namespace Game {
class CombatModel;
class CombatModelBuilder;
} // namespace Game
namespace Player {
class PlayerFleet;
}

namespace Quests {

struct Loot;
struct QuestEnemyData;

// Turns the plan of a quest's battle into ships, for the dialog that shows them and for the battle itself.
class QuestCombatModelFactory : public Engine::Service {
public:
    explicit QuestCombatModelFactory(Engine::Context& context);

    Galaxy::Fleet CreateEnemyFleet(const QuestEnemyData& enemy) const; // without ships where the plan has none
    std::shared_ptr<Game::CombatModel> CreateCombatModel(const QuestEnemyData& enemy, const Loot& specialLoot) const;

private:
    const GameDatabase::Database& _database;
    const Player::PlayerFleet& _playerFleet;
    const Game::CombatModelBuilder& _builder;
};

} // namespace Quests
