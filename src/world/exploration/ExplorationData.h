#pragma once

#include "world/exploration/enemies/EnemyCandidates.h"
#include "world/exploration/enemies/EnemyShipBuilder.h"
#include "world/exploration/enemies/StationBuilder.h"
#include "world/exploration/ObjectiveInfo.h"
#include "world/galaxy/Planet.h"
#include "world/player/items/Product.h"

#include <limits>
#include <optional>
#include <vector>

namespace Player {
class LootGenerator;
}

namespace Galaxy {

// All that a planet holds for an explorer: objectives, loot, enemies and scenery. It grows from the planet's seed, so
// every landing finds the same.
class ExplorationData {
public:
    enum class EnvironmentObjectType { None, SmallCrater, BigCrater, GasCloud };

    // The level of the player's best frigate keeps the enemies in bounds: they are those of the farthest stars whose
    // ships are no better, up to the planet's own. Only frigates land, and they soon fall behind. It throws for an
    // asteroid belt.
    ExplorationData(const Planet& planet, const GameDatabase::Database& database, const Player::LootGenerator& loot,
                    int frigateLevel = std::numeric_limits<int>::max());

    int Seed(int offset = 0) const;
    const Planet& Site() const { return _planet; }
    int Level() const { return _planet.Level; }
    Common::Color PlanetColor() const { return _planet.Color; }
    bool HasSolidGround() const { return _planet.Type != PlanetType::Gas; }

    const std::vector<ObjectiveInfo>& Objectives() const { return _objectives; }
    bool IsCompleted(const ObjectiveInfo& objective) const { return _planet.IsObjectiveCompleted(objective.Id); }
    void Complete(int objectiveId) { _planet.CompleteObjective(objectiveId); }
    Player::Products GetLoot(const ObjectiveInfo& objective) const;

    std::vector<EnemyShipBuilder> EnemyShips() const; // those that roam
    RandomOutpostBuilder GetOutpost(int seed) const { return {_database, _enemies.Level, seed}; }
    RandomTurretBuilder GetTurret(int seed) const { return {_database, _enemies.Level, seed}; }
    EnemyShipBuilder GetHive(int seed) const;
    std::optional<EnemyShipBuilder> GetHiveGuardian(Common::Random& random) const; // None if the database has no enemy.

    const GameDatabase::Ship* GetShipWreck(int seed) const; // It is null if the database has no common hull.
    EnvironmentObjectType GetEnvironmentObject(Common::Random& random) const;
    Common::Color GetGasCloudColor(int id) const;
    float GasCloudDamage() const; // per second

private:
    const Planet _planet;
    const GameDatabase::Database& _database;
    const Player::LootGenerator& _loot;
    const std::vector<ObjectiveInfo> _objectives;
    const Planet _enemies; // the same planet, at the level of its enemies
    const EnemyCandidates _candidates;
};

} // namespace Galaxy
