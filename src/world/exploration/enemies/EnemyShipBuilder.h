#pragma once

#include "database/records/Forward.h"
#include "world/exploration/enemies/IEnemyShipBuilder.h"

namespace Constructor {
class CommonShip;
}
namespace GameDatabase {
class Database;
}

namespace Galaxy {

// One of the database's builds as an enemy on a planet: a roaming ship, a hive or a hive's guardian.
class EnemyShipBuilder : public IEnemyShipBuilder {
public:
    enum class Paint { Own, Random };

    EnemyShipBuilder(const GameDatabase::ShipBuild* build, const GameDatabase::Database& database, int level, int seed,
                     Paint paint = Paint::Own);

    std::shared_ptr<Constructor::CommonShip> CreateShip() const;
    Constructor::ShipSpecification CreateSpecification() const override;
    std::shared_ptr<Combat::Ship> Build(Combat::ShipFactory& ships, Common::Vector2 position,
                                        float rotation) const override;

private:
    const GameDatabase::ShipBuild* _build;
    const GameDatabase::Database& _database;
    int _level; // of the planet
    int _seed;
    Paint _paint;
};

} // namespace Galaxy
