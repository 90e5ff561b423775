#include "world/battle/StarloreSceneManager.h"

#include "combat/collision/Impact.h"
#include "combat/factories/SpaceObjectFactory.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "engine/Context.h"

#include <vector>

namespace Game {
namespace {

constexpr Common::Vector2 PlanetPosition = {-10, -10};
constexpr float PlanetSize = 30;
constexpr Common::Color PlanetColor = {0.1f, 0.2f, 0.3f, 1};

} // namespace

StarloreSceneManager::StarloreSceneManager(Engine::Context& scene) : _scene(scene), _objects(scene) {}

void StarloreSceneManager::Initialize() {
    _objects.CreatePlanet(PlanetPosition, PlanetSize, PlanetColor);
}

void StarloreSceneManager::KillThemAll() {
    for (const auto& ship : std::vector(_scene.Ships()))
        if (IsEnemy(ship->Side(), Combat::UnitSide::Player))
            ship->Affect({.Effects = Combat::CollisionEffect::Destroy}, nullptr);
}

} // namespace Game
