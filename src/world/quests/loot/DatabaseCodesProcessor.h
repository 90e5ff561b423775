#pragma once

#include "engine/Context.h"

#include <string_view>

namespace GameDatabase {
class Database;
}
namespace Quests {
class LootItemFactory;
}

namespace Game {

class GuiHelper;

// Redeems the codes of the database's debug settings. A code works any number of times and always gives the same.
class DatabaseCodesProcessor : public Engine::Service {
public:
    explicit DatabaseCodesProcessor(Engine::Context& context);

    bool HasCodes() const;
    // Gives the code's loot to the player and shows it. Says whether the text is a code.
    bool TryExecuteDatabaseCommand(std::string_view command);

private:
    const GameDatabase::Database& _database;
    const Quests::LootItemFactory& _loot;
    const GuiHelper& _guiHelper;
};

} // namespace Game
