#pragma once

#include "combat/ships/Ship.h"
#include "engine/Context.h"

#include <memory>

namespace Combat {

// Turns a ship's specification into a ship of the scene, with its weapons, devices, drone bays and pilot.
class ShipFactory : public Engine::Service {
public:
    // A scene that wants other settings than these makes them known to its context by `Refer`.
    struct Settings {
        bool Shadows = false;
        bool StaticWrecks = false;
        bool NoDamageIndicator = false;
        bool NoEnemyMessages = false;
    };

    using Specification = Ship::SharedSpecification;

    explicit ShipFactory(Engine::Context& scene);

    std::shared_ptr<Ship> CreatePlayerShip(Specification spec, Vector2 position, float rotation);
    // Below level 0 nobody steers it.
    std::shared_ptr<Ship> CreateEnemyShip(Specification spec, Vector2 position, float rotation, int aiLevel);
    std::shared_ptr<Ship> CreateStarbase(Specification spec, Vector2 position, float rotation, UnitSide side);
    std::shared_ptr<Ship> CreateTurret(Specification spec, Vector2 position, float rotation, UnitSide side);
    std::shared_ptr<Ship> CreateClone(Specification spec, Vector2 position, float rotation, Ship& motherShip);
};

} // namespace Combat
