#pragma once

#include "combat/Forward.h"
#include "engine/Context.h"

#include <memory>

namespace Constructor {
struct DroneBayData;
}

namespace Combat {

class DroneBay;
class DroneReplicator;
class EffectFactory;
class ShipFactory;
class Sounds;

// Gives a ship its drone bays. They share one platform, and one replicator if the ship can build drones.
class DroneBayFactory : public Engine::Service {
public:
    explicit DroneBayFactory(Engine::Context& scene);

    void AddDroneBays(Ship& ship, ShipFactory& ships);

private:
    std::unique_ptr<DroneBay> Create(WeaponPlatform& platform, const Constructor::DroneBayData& data,
                                     DroneReplicator* replicator, ShipFactory& ships);

    EffectFactory& _effects;
    Sounds& _sounds;
};

} // namespace Combat
