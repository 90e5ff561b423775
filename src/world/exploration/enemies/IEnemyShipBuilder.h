#pragma once

#include "combat/Forward.h"

#include <memory>

namespace Combat {
class ShipFactory;
}
namespace Constructor {
struct ShipSpecification;
}

namespace Galaxy {

// The recipe for one enemy on a planet. It gives the same ship each time, and throws if the database lacks its hull.
class IEnemyShipBuilder {
public:
    virtual ~IEnemyShipBuilder() = default;

    virtual Constructor::ShipSpecification CreateSpecification() const = 0;
    virtual std::shared_ptr<Combat::Ship> Build(Combat::ShipFactory& ships, Common::Vector2 position,
                                                float rotation) const = 0;
};

} // namespace Galaxy
