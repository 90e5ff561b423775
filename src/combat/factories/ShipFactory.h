#pragma once

#include "combat/ai/Controller.h"
#include "combat/ships/Ship.h"
#include "engine/Context.h"
#include "engine/physics/Figure.h"

#include <map>
#include <memory>

namespace Constructor {
enum class DroneBehaviour;
}

namespace GameDatabase {
struct BehaviorTreeModel;
struct Ship;
} // namespace GameDatabase

namespace Combat {

class AiManager;
class ControllerFactory;
class DeviceFactory;
class DroneBayFactory;
class EffectFactory;
class PlatformFactory;
class RadioTransmitter;
class Sounds;
class Templates;

// Turns a ship's specification into a ship of the scene, with its weapons, devices, drone bays and pilot.
// When a part can't be made, the error reaches the caller, and nothing of the ship stays in the scene.
class ShipFactory : public Engine::Service {
public:
    // A scene that wants other settings than these makes them known to its context by `Refer`.
    struct Settings {
        bool Shadows = false;
        bool HighFlight = false; // Shadows fall far away, on clouds.
        bool StaticWrecks = false;
        bool NoDamageIndicator = false;
        bool NoEnemyMessages = false;
    };

    using Specification = Ship::SharedSpecification;

    explicit ShipFactory(Engine::Context& scene);

    std::shared_ptr<Ship> CreateShip(Specification spec, const ControllerMaker& pilot, UnitSide side, Vector2 position,
                                     float rotation);
    std::shared_ptr<Ship> CreatePlayerShip(Specification spec, Vector2 position, float rotation);
    // Below level 0 nobody steers it.
    std::shared_ptr<Ship> CreateEnemyShip(Specification spec, Vector2 position, float rotation, int aiLevel);
    std::shared_ptr<Ship> CreateStarbase(Specification spec, Vector2 position, float rotation, UnitSide side);
    std::shared_ptr<Ship> CreateTurret(Specification spec, Vector2 position, float rotation, UnitSide side);

    // Neither clones nor drones have drone bays or cloning centres of their own.
    std::shared_ptr<Ship> CreateClone(Specification spec, Vector2 position, float rotation, Ship& motherShip);
    std::shared_ptr<Ship> CreateDrone(Specification spec, Ship& motherShip, float range, Vector2 position,
                                      float rotation, Constructor::DroneBehaviour behaviour, bool improvedAi,
                                      const GameDatabase::BehaviorTreeModel* behaviorTree);

    // What the ships of a model collide with, for a scale of 1. It is traced from their picture once.
    const Engine::Figure& Outline(const GameDatabase::Ship& model);

private:
    std::shared_ptr<Ship> Assemble(Specification spec, const ControllerMaker& pilot, UnitType type, Vector2 position,
                                   float rotation, bool hasShadow);
    std::shared_ptr<Ship> CreateHull(Specification spec, UnitType type, Vector2 position, float rotation);
    void AddLooks(Ship& ship, bool hasShadow);
    void AddEngineEffects(Ship& ship);
    void AddDestructionEffects(Ship& ship);
    void AddSystems(Ship& ship);

    Scene& _scene;
    AiManager& _aiManager;
    ControllerFactory& _controllers;
    PlatformFactory& _platforms;
    DeviceFactory& _devices;
    DroneBayFactory& _droneBays;
    Templates& _templates;
    EffectFactory& _effects;
    Sounds& _sounds;
    RadioTransmitter& _radio;
    const Settings _settings;

    std::map<const GameDatabase::Ship*, Engine::Figure> _outlines;
};

} // namespace Combat
