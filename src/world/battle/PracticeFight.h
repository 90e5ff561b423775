#pragma once

#include "combat/Forward.h"
#include "engine/Service.h"

#include <memory>

namespace Combat {
class BattlePreloader;
class ShipFactory;
} // namespace Combat
namespace Constructor {
struct ShipSpecification;
}
namespace GameDatabase {
class Database;
}

namespace Game {

// A duel without rules or reward, in which the player tries the controls.
class PracticeFight : public Engine::Service {
public:
    explicit PracticeFight(Engine::Context& scene);
    void Initialize();

    bool HasShips() const { return _player && _enemy; } // A mod may have none.
    Combat::Ship& Start(); // It gives the player's ship, and throws if there is none to be had.
    void Stop();

private:
    const GameDatabase::Database& _database;
    Combat::Scene& _scene;
    Combat::ShipFactory& _ships;
    Combat::BattlePreloader& _preloader;
    std::shared_ptr<const Constructor::ShipSpecification> _player, _enemy;
};

} // namespace Game
