#include "world/exploration/SurfaceBuilder.h"

#include "combat/effects/BattlePreloader.h"
#include "combat/effects/EffectFactory.h"
#include "combat/factories/ShipFactory.h"
#include "combat/motion/Angles.h"
#include "combat/objects/space/ObjectiveActions.h"
#include "combat/objects/space/SpaceObject.h"
#include "combat/units/Scene.h"
#include "common/math/Wrap.h"
#include "constructor/stats/ShipSpecification.h"
#include "database/records/Ships.h"
#include "engine/Guard.h"
#include "services/ResourceLocator.h"
#include "services/scenes/Messenger.h"
#include "services/scenes/Preloader.h"
#include "world/exploration/enemies/EnemySpawner.h"
#include "world/exploration/ExplorationData.h"
#include "world/exploration/PlanetBackground.h"

#include <stdexcept>
#include <vector>

using Combat::PlanetaryObject;
using Combat::SceneryOptions;
using Common::Random;
using Common::Vector2;

namespace Galaxy {
namespace {

constexpr int GridSize = 10;    // Each objective has a cell of its own in a square grid over the planet.
constexpr float Jitter = 0.25f; // of a cell
constexpr int MostGuards = 4;
constexpr float GuardDistance = 10;
constexpr float GuardianRecoveryTime = 30; // seconds
constexpr int EnvironmentObjects = 100;
constexpr float DriftSpin = 0.1f; // of what floats, at most
constexpr float WreckExtraSize = 5;

} // namespace

SurfaceBuilder::SurfaceBuilder(Engine::Context& scene)
    : _exploration(scene),
      _scene(scene),
      _ships(scene),
      _objects(scene),
      _effects(scene),
      _shipPreloader(scene),
      _preloader(scene),
      _resources(scene),
      _messenger(scene) {}

template <class Builder>
std::shared_ptr<EnemySpawner> SurfaceBuilder::AddSpawner(Vector2 position, const Builder& builder) {
    Engine::Guard([&] { _shipPreloader.Load(builder.CreateSpecification()); });
    auto spawner =
        std::make_shared<EnemySpawner>(_scene, position, std::make_unique<Builder>(builder), _ships, _effects);
    _scene.AddUnit(spawner);
    return spawner;
}

SurfaceBuilder::ObjectiveUnits SurfaceBuilder::CreateObjectives() {
    Random random(_exploration.Seed(1));
    const auto& objectives = _exploration.Objectives();
    std::vector<int> cells;
    Common::RandomUniqueNumbers(1, GridSize * GridSize, static_cast<int>(objectives.size()), random,
                                [&](int cell) { cells.push_back(cell); });

    ObjectiveUnits units;
    for (const auto& objective : objectives) {
        if (_exploration.IsCompleted(objective)) continue;
        const auto site = DrawSite(cells.at(objective.Id), random);
        auto& unit = units[objective.Id];
        if (objective.Type == ObjectiveType::Outpost || objective.Type == ObjectiveType::Hive) {
            unit = CreateStronghold(objective, site, random);
        } else {
            unit = CreateFind(objective, site, random);
            unit->Triggers().AddAction(Combat::PlayerDockingAction(_messenger, objective.Id));
        }
    }
    return units;
}

SurfaceBuilder::Site SurfaceBuilder::DrawSite(int cell, Random& random) const {
    const auto place = [](int line, float shift, float extent) {
        return static_cast<float>(line) / GridSize * extent + shift * Jitter * extent / GridSize;
    };
    const float y = place(cell / GridSize, random.NextFloatSigned(), _scene.Settings().AreaHeight);
    const float x = place(cell % GridSize, random.NextFloatSigned(), _scene.Settings().AreaWidth);
    return {{x, y}, random.Next(360)};
}

std::shared_ptr<Combat::Unit> SurfaceBuilder::CreateFind(const ObjectiveInfo& objective, Site site, Random& random) {
    const bool isSolid = _exploration.HasSolidGround();
    SceneryOptions options{
        .Position = site.Position, .Rotation = isSolid ? static_cast<float>(site.Rotation) : 0, .Color = LightColor()};

    switch (objective.Type) {
    case ObjectiveType::Container:
        options.Size = 4 + 3 * random.NextFloat();
        return _objects.CreatePlanetaryObject(isSolid ? PlanetaryObject::Container : PlanetaryObject::FloatingContainer,
                                              options);
    case ObjectiveType::ShipWreck:
        options.Rotation = static_cast<float>(site.Rotation);
        return CreateWreck(objective.Seed, options, random);
    case ObjectiveType::Meteorite:
        options.Rotation = 0;
        options.Size = 5 + 5 * random.NextFloat();
        options.Color = _exploration.PlanetColor();
        return _objects.CreatePlanetaryObject(isSolid ? PlanetaryObject::Rock : PlanetaryObject::FloatingRock, options);
    case ObjectiveType::Minerals:
    case ObjectiveType::MineralsRare: {
        const auto volcano =
            objective.Type == ObjectiveType::Minerals ? PlanetaryObject::Volcano : PlanetaryObject::Volcano2;
        options.Size = 5 + 10 * random.NextFloat();
        options.Color = isSolid ? DarkColor() : _exploration.GetGasCloudColor(objective.Id);
        return _objects.CreatePlanetaryObject(isSolid ? volcano : PlanetaryObject::Vortex, options);
    }
    default: throw std::invalid_argument("This objective can't be scanned");
    }
}

// Without a hull there is no picture, but the place can still be scanned.
std::shared_ptr<Combat::Unit> SurfaceBuilder::CreateWreck(int seed, SceneryOptions options, Random& random) {
    if (!_exploration.HasSolidGround()) options.AngularVelocity = DriftSpin * random.NextFloatSigned();
    options.Size = WreckExtraSize;
    const auto* hull = _exploration.GetShipWreck(seed);
    if (!hull) return _objects.CreatePlanetaryShipWreck({}, options);

    options.Size += hull->ModelScale;
    _preloader.Load(hull->ModelImage);
    return _objects.CreatePlanetaryShipWreck(_resources.GetSprite(hull->ModelImage), options);
}

// An outpost in a ring of turrets, or a hive in a ring of guardians that come back for as long as it stands.
std::shared_ptr<Combat::Unit> SurfaceBuilder::CreateStronghold(const ObjectiveInfo& objective, Site site,
                                                               Random& random) {
    const bool isHive = objective.Type == ObjectiveType::Hive;
    const auto center = isHive ? AddSpawner(site.Position, _exploration.GetHive(objective.Seed))
                               : AddSpawner(site.Position, _exploration.GetOutpost(objective.Seed));
    center->UnitAction = [&messenger = _messenger, id = objective.Id] {
        return Combat::UnitDestroyedAction(messenger, id);
    };

    const int guards = 1 + random.Next(MostGuards);
    for (int i = 0; i < guards; ++i) {
        const int angle = site.Rotation + i * 360 / guards;
        const auto position = site.Position + GuardDistance * Combat::Direction(static_cast<float>(angle));
        if (!isHive) {
            AddSpawner(position, _exploration.GetTurret(Common::Wrap(std::int64_t{objective.Seed} + i)));
        } else if (const auto builder = _exploration.GetHiveGuardian(random)) {
            const auto guardian = AddSpawner(position, *builder);
            guardian->Parent = center;
            guardian->RecoveryTime = GuardianRecoveryTime;
        }
    }
    return center;
}

// None of them is near enough to appear where the player lands.
void SurfaceBuilder::CreateEnemies() {
    Random random(_exploration.Seed(2));
    for (const auto& builder : _exploration.EnemyShips()) {
        Vector2 position;
        while (position.SquaredLength() < EnemySpawner::ActivationDistance * EnemySpawner::ActivationDistance) {
            position.X = random.NextFloatSigned() * 0.5f * _scene.Settings().AreaWidth;
            position.Y = random.NextFloatSigned() * 0.5f * _scene.Settings().AreaHeight;
        }
        AddSpawner(position, builder);
    }
}

void SurfaceBuilder::CreateEnvironment() {
    using enum ExplorationData::EnvironmentObjectType;
    Random random(_exploration.Seed(3));
    for (int id = 0; id < EnvironmentObjects; ++id) {
        SceneryOptions options{.Color = GroundColor(_exploration.Site())};
        options.Position.X = random.NextFloat() * _scene.Settings().AreaWidth;
        options.Position.Y = random.NextFloat() * _scene.Settings().AreaHeight;
        options.Size = static_cast<float>(5 + random.Next(10));
        options.Rotation = static_cast<float>(random.Next(360));

        const auto kind = _exploration.GetEnvironmentObject(random);
        if (kind == SmallCrater) _objects.CreatePlanetaryObject(PlanetaryObject::Crater, options);
        if (kind == BigCrater) _objects.CreatePlanetaryObject(PlanetaryObject::Crater2, options);
        if (kind == GasCloud)
            _objects.CreatePlanetaryGasCloud({.Position = options.Position,
                                              .Rotation = 2 * options.Size,
                                              .AngularVelocity = DriftSpin * random.NextFloatSigned(),
                                              .Size = 1.5f * options.Size,
                                              .Color = _exploration.GetGasCloudColor(id)},
                                             _exploration.GasCloudDamage());
    }
}

Common::Color SurfaceBuilder::LightColor() const {
    return Mix(_exploration.PlanetColor(), {1, 1, 1, 1}, 0.5f);
}

Common::Color SurfaceBuilder::DarkColor() const {
    return Mix(_exploration.PlanetColor(), {0, 0, 0, 1}, 0.1f);
}

} // namespace Galaxy
