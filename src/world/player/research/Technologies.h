#pragma once

#include "common/Signal.h"
#include "database/Types.h"
#include "engine/Context.h"
#include "world/player/research/TechnologyList.h"

#include <deque>
#include <unordered_map>

namespace GameDatabase {
class Database;
}

namespace Player {

// The technologies of the loaded database. Like its records, those of an earlier load stay valid.
class Technologies : public Engine::Service {
public:
    explicit Technologies(Engine::Context& context);
    void Initialize() override;

    Technology* Get(GameDatabase::ItemId<GameDatabase::Technology> id) const; // An unknown id is logged and gives none.
    TechnologyList All() const { return TechnologyList(_current); }

    // The first technology that makes it, or none.
    const Technology* TryGetComponentTechnology(const GameDatabase::Component& component) const;
    const Technology* TryGetShipTechnology(GameDatabase::ItemId<GameDatabase::Ship> shipId) const;

private:
    void ReloadFromDatabase();

    const GameDatabase::Database& _database;
    std::deque<Technology> _ofAllLoads;
    std::vector<const Technology*> _current;
    std::unordered_map<int, Technology*> _byId;
    Common::Subscription _databaseLoaded;
};

} // namespace Player
