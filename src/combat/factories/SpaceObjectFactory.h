#pragma once

#include "combat/Forward.h"
#include "combat/units/UnitType.h"
#include "engine/Context.h"
#include "engine/graphics/Sprite.h"

#include <memory>
#include <string_view>

namespace Combat {

class Asteroid;
class EffectFactory;
class Sounds;
class SpaceObject;
class Templates;

// What lies on a planet's surface or floats above it.
enum class PlanetaryObject {
    Crater,
    Crater2,
    Volcano,
    Volcano2,
    Container,
    Vortex,
    FloatingContainer,
    Rock,
    FloatingRock,
    GasCloud,
};

// Where a piece of scenery stands and how it looks.
struct SceneryOptions {
    Vector2 Position;
    float Rotation = 0;
    float AngularVelocity = 0;
    float Size = 1;
    Common::Color Color;
};

// Puts decoys, asteroids, planets and the scenery of an exploration into the scene.
class SpaceObjectFactory : public Engine::Service {
public:
    explicit SpaceObjectFactory(Engine::Context& scene);

    std::shared_ptr<Ship> CreateDecoy(Ship& parent, Vector2 position, float size, Vector2 velocity,
                                      float angularVelocity, float hitPoints, float lifetime, Common::Color color);
    std::shared_ptr<Asteroid> CreateAsteroid(Vector2 position, Vector2 velocity, float size, float weight,
                                             float hitPoints, float damageMultiplier);
    std::shared_ptr<Unit> CreateCamera(Vector2 position, float size);
    std::shared_ptr<SpaceObject> CreatePlanet(Vector2 position, float size, Common::Color color);

    // The triggers of these two get `OnActivate` in every step in which the player's ship is over them.
    std::shared_ptr<SpaceObject> CreatePlanetaryObject(PlanetaryObject kind, const SceneryOptions& options);
    std::shared_ptr<SpaceObject> CreatePlanetaryShipWreck(const Engine::Sprite& hull, const SceneryOptions& options);
    // It corrodes the player's ships, whatever their armour bonus.
    std::shared_ptr<SpaceObject> CreatePlanetaryGasCloud(const SceneryOptions& options, float damagePerSecond);

private:
    std::shared_ptr<SpaceObject> CreateSpaceObject(std::string_view path, UnitType type, float weight,
                                                   const SceneryOptions& options, const Engine::Sprite& picture = {});
    std::shared_ptr<SpaceObject> CreateDock(std::string_view path, const SceneryOptions& options,
                                            const Engine::Sprite& picture = {});

    Scene& _scene;
    Templates& _templates;
    EffectFactory& _effects;
    Sounds& _sounds;
};

} // namespace Combat
