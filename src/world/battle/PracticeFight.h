#pragma once

#include "combat/Forward.h"
#include "common/values/ResourceIds.h"
#include "engine/Service.h"

#include <memory>
#include <vector>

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
    void Initialize() override;

    bool HasShips() const { return _player && _enemy; } // A mod may have none.
    std::vector<Common::SpriteId> ActionIcons() const;  // of the player's ship, one for each of its keys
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
