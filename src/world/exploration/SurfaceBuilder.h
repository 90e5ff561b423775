#pragma once

#include "combat/factories/SpaceObjectFactory.h"
#include "common/math/Random.h"
#include "world/exploration/ObjectiveInfo.h"

#include <map>
#include <memory>

namespace Combat {
class BattlePreloader;
class ShipFactory;
} // namespace Combat
namespace Services {
class Messenger;
class Preloader;
class ResourceLocator;
} // namespace Services

namespace Galaxy {

class EnemySpawner;
class ExplorationData;

// Puts what a planet holds into the scene, and loads the pictures and sounds of all that will appear there.
// Objectives, enemies and scenery each have their own generator, so that they don't move one another.
class SurfaceBuilder : public Engine::Service {
public:
    using ObjectiveUnits = std::map<int, std::shared_ptr<Combat::Unit>>; // by the objective's id

    explicit SurfaceBuilder(Engine::Context& scene);

    ObjectiveUnits CreateObjectives(); // those that are still open
    void CreateEnemies();
    void CreateEnvironment();

private:
    struct Site {
        Common::Vector2 Position;
        int Rotation;
    };

    Site DrawSite(int cell, Common::Random& random) const;
    std::shared_ptr<Combat::Unit> CreateFind(const ObjectiveInfo& objective, Site site, Common::Random& random);
    std::shared_ptr<Combat::Unit> CreateWreck(int seed, Combat::SceneryOptions options, Common::Random& random);
    std::shared_ptr<Combat::Unit> CreateStronghold(const ObjectiveInfo& objective, Site site, Common::Random& random);
    template <class Builder> std::shared_ptr<EnemySpawner> AddSpawner(Common::Vector2 position, const Builder& builder);
    Common::Color LightColor() const;
    Common::Color DarkColor() const;

    const ExplorationData& _exploration;
    Combat::Scene& _scene;
    Combat::ShipFactory& _ships;
    Combat::SpaceObjectFactory& _objects;
    Combat::EffectFactory& _effects;
    Combat::BattlePreloader& _shipPreloader;
    Services::Preloader& _preloader;
    Services::ResourceLocator& _resources;
    Services::Messenger& _messenger;
};

} // namespace Galaxy
