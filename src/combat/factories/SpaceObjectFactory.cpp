#include "combat/factories/SpaceObjectFactory.h"

#include "combat/collision/CollisionActions.h"
#include "combat/collision/CollisionBehaviours.h"
#include "combat/effects/EffectFactory.h"
#include "combat/effects/Sounds.h"
#include "combat/effects/triggers/Explosions.h"
#include "combat/motion/EntityBody.h"
#include "combat/objects/companions/Decoy.h"
#include "combat/objects/space/Asteroid.h"
#include "combat/objects/space/CameraUnit.h"
#include "combat/objects/space/SpaceObject.h"
#include "combat/units/Scene.h"
#include "combat/views/Templates.h"

#include <array>
#include <string>

namespace Combat {

namespace {

constexpr float DecoyWeight = 0.1f;
constexpr float SceneryWeight = 100000;

// In the order of `PlanetaryObject`.
constexpr std::array PlanetaryTemplates{"Crater", "Crater2", "Volcano", "Volcano2", "Container",
                                        "Vortex", "Box",     "Rock",    "Asteroid", "GasCloud"};

UnitType Background() {
    return {UnitClass::BackgroundObject, UnitSide::Undefined};
}

} // namespace

SpaceObjectFactory::SpaceObjectFactory(Engine::Context& scene)
    : _scene(scene),
      _templates(scene),
      _effects(scene),
      _sounds(scene) {}

std::shared_ptr<Ship> SpaceObjectFactory::CreateDecoy(Ship& parent, Vector2 position, float size, Vector2 velocity,
                                                      float angularVelocity, float hitPoints, float lifetime,
                                                      Common::Color color) {
    const auto& look = _templates.Get("Combat/Objects/Decoy");
    auto body = look.CreateBody(_scene, {.Position = position,
                                         .Scale = size,
                                         .Velocity = velocity,
                                         .AngularVelocity = angularVelocity,
                                         .Weight = DecoyWeight});
    auto decoy = std::make_shared<Decoy>(parent, std::move(body), look.CreateView(), hitPoints, lifetime);
    decoy->View()->Color = color;
    decoy->Triggers().AddAction(DroneExplosionActionObsolete(*decoy, _effects, _sounds));
    look.AddCollider(*decoy);
    _scene.AddUnit(decoy);

    _effects.Show("FlashAdditive", {.Position = position,
                                    .Size = 4 * size,
                                    .Color = color,
                                    .Lifetime = 0.3f,
                                    .Velocity = parent.Body().Velocity()});
    return decoy;
}

std::shared_ptr<Asteroid> SpaceObjectFactory::CreateAsteroid(Vector2 position, Vector2 velocity, float size,
                                                             float weight, float hitPoints, float damageMultiplier) {
    const auto& look = _templates.Get("Combat/Objects/Asteroid");
    auto body = look.CreateBody(_scene, {.Position = position, .Scale = size, .Velocity = velocity, .Weight = weight});
    auto asteroid = std::make_shared<Asteroid>(_scene, std::move(body), look.CreateView(), hitPoints, damageMultiplier);
    asteroid->Triggers().AddAction(AsteroidExplosionAction(*asteroid, _effects, _sounds));
    look.AddCollider(*asteroid);
    _scene.AddUnit(asteroid);
    return asteroid;
}

std::shared_ptr<Unit> SpaceObjectFactory::CreateCamera(Vector2 position, float size) {
    auto body = std::make_shared<EntityBody>(_scene, BodyOptions{.Position = position, .Scale = size});
    auto camera = std::make_shared<CameraUnit>(_scene, std::move(body));
    _scene.AddUnit(camera);
    return camera;
}

std::shared_ptr<SpaceObject> SpaceObjectFactory::CreatePlanet(Vector2 position, float size, Common::Color color) {
    return CreateSpaceObject("Combat/Objects/Planet", Background(), SceneryWeight,
                             {.Position = position, .Size = size, .Color = color});
}

std::shared_ptr<SpaceObject> SpaceObjectFactory::CreatePlanetaryObject(PlanetaryObject kind,
                                                                       const SceneryOptions& options) {
    return CreateDock(std::string("Combat/Exploration/") + PlanetaryTemplates.at(static_cast<std::size_t>(kind)),
                      options);
}

std::shared_ptr<SpaceObject> SpaceObjectFactory::CreatePlanetaryShipWreck(const Engine::Sprite& hull,
                                                                          const SceneryOptions& options) {
    return CreateDock("Combat/Exploration/ShipWreck", options, hull);
}

std::shared_ptr<SpaceObject> SpaceObjectFactory::CreatePlanetaryGasCloud(const SceneryOptions& options,
                                                                         float damagePerSecond) {
    auto cloud =
        CreateSpaceObject("Combat/Exploration/GasCloud", {UnitClass::AreaOfEffect, UnitSide::Enemy}, 0, options);
    cloud->SetCollisionBehaviour(
        {DealDamageAction(DamageType::Corrosive, damagePerSecond, BulletImpactType::DamageOverTime, true)});
    return cloud;
}

std::shared_ptr<SpaceObject> SpaceObjectFactory::CreateDock(std::string_view path, const SceneryOptions& options,
                                                            const Engine::Sprite& picture) {
    auto dock = CreateSpaceObject(path, Background(), SceneryWeight, options, picture);
    dock->SetCollisionBehaviour(DockingStationCollisionBehaviour());
    return dock;
}

std::shared_ptr<SpaceObject> SpaceObjectFactory::CreateSpaceObject(std::string_view path, UnitType type, float weight,
                                                                   const SceneryOptions& options,
                                                                   const Engine::Sprite& picture) {
    const auto& look = _templates.Get(path);
    auto body = look.CreateBody(_scene, {.Position = options.Position,
                                         .Rotation = options.Rotation,
                                         .Scale = options.Size,
                                         .AngularVelocity = options.AngularVelocity,
                                         .Weight = weight});
    auto object = std::make_shared<SpaceObject>(_scene, std::move(type), std::move(body), look.CreateView(picture));
    object->View()->Color = options.Color;
    look.AddCollider(*object);
    _scene.AddUnit(object);
    return object;
}

} // namespace Combat
