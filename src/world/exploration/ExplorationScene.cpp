#include "world/exploration/ExplorationScene.h"

#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "world/battle/scene/FlightScene.h"
#include "world/exploration/ExplorationData.h"
#include "world/exploration/ExplorationSceneManager.h"
#include "world/exploration/PlanetBackground.h"
#include "world/exploration/ScanRing.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/loot/LootGenerator.h"

#include <algorithm>
#include <optional>

namespace Galaxy {
namespace {

constexpr float SurfaceSize = 1000;

struct Landing {
    std::optional<Planet> Site;
    std::optional<ExplorationData> Data;
};

// So a weaker one that lands in its place meets no weaker enemies.
int LevelOfBestFrigate(const Player::PlayerFleet& fleet) {
    int level = 0;
    for (const auto& ship : fleet.Ships)
        if (ship->Model().SizeClass() == GameDatabase::SizeClass::Frigate)
            level = std::max(level, ship->Experience().Level());
    return level;
}

} // namespace

void BindPlanet(Engine::Context& scene, const Planet& planet) {
    scene.Add<Landing>();
    auto& landing = scene.Get<Landing>();
    scene.Refer(landing.Site.emplace(planet));
    scene.Refer(landing.Data.emplace(planet, scene.Get<GameDatabase::Database>(), scene.Get<Player::LootGenerator>(),
                                     LevelOfBestFrigate(scene.Get<Player::PlayerFleet>())));
}

void AddExplorationScene(Engine::Context& scene) {
    const bool isOverClouds = !scene.Get<ExplorationData>().HasSolidGround();
    Game::AddFlightScene(scene, {.Scene = {.AreaWidth = SurfaceSize,
                                           .AreaHeight = SurfaceSize,
                                           .PlayerAlwaysInCenter = true,
                                           .View = Combat::ViewRect::Kind::Exploration},
                                 .Ships = {.Shadows = true, .HighFlight = isOverClouds, .StaticWrecks = true}});
    scene.Add<SurfaceBuilder>();
    scene.Add<ExplorationSceneManager>();
    scene.Add<PlanetBackground>();
    scene.Add<ScanRing>();
}

} // namespace Galaxy
