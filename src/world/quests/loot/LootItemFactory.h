#pragma once

#include "database/records/Forward.h"
#include "engine/Context.h"
#include "world/quests/loot/Loot.h"

namespace GameDatabase {
class Database;
}
namespace Player {
class ItemTypeFactory;
class Technologies;
} // namespace Player

namespace Quests {

struct QuestInfo;

// Turns a loot record into items. The same record and quest always give the same ones, so the reward that a player is
// shown is the reward that is granted.
class LootItemFactory : public Engine::Service {
public:
    explicit LootItemFactory(Engine::Context& context);

    Loot CreateLoot(const GameDatabase::LootModel& loot, const QuestInfo& quest) const;

private:
    class Drawing;

    const GameDatabase::Database& _database;
    const Player::ItemTypeFactory& _items;
    const Player::Technologies& _technologies;
};

} // namespace Quests
