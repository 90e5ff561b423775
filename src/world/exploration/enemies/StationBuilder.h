#pragma once

#include "common/math/Random.h"
#include "constructor/components/IntegratedComponent.h"
#include "database/records/Forward.h"
#include "world/exploration/enemies/IEnemyShipBuilder.h"

namespace Constructor {
class CommonShip;
}

namespace Galaxy {

// An enemy that stands on the ground. It has no build: its equipment is drawn for the planet's level, and what the
// database lacks of that is left out.
class StationBuilder : public IEnemyShipBuilder {
public:
    StationBuilder(const GameDatabase::Database& database, int level, int seed);

    Constructor::ShipSpecification CreateSpecification() const override;
    std::shared_ptr<Combat::Ship> Build(Combat::ShipFactory& ships, Common::Vector2 position,
                                        float rotation) const override;

    virtual Constructor::SharedComponents GetComponents(Common::Random& random) const = 0;

protected:
    virtual const GameDatabase::Ship* Hull() const = 0;
    virtual void Paint(Constructor::CommonShip&, Common::Random&) const {}
    int ComponentLevel() const;

    const GameDatabase::Database& _database;

private:
    int _level; // of the planet
    int _seed;
};

// An outpost has shields or resistances, and defends itself with drones.
class RandomOutpostBuilder : public StationBuilder {
public:
    using StationBuilder::StationBuilder;

    Constructor::SharedComponents GetComponents(Common::Random& random) const override;

private:
    const GameDatabase::Ship* Hull() const override;
    void Paint(Constructor::CommonShip& ship, Common::Random& random) const override;
};

// A turret is one gun in armour.
class RandomTurretBuilder : public StationBuilder {
public:
    using StationBuilder::StationBuilder;

    Constructor::SharedComponents GetComponents(Common::Random& random) const override;

private:
    const GameDatabase::Ship* Hull() const override;
};

} // namespace Galaxy
