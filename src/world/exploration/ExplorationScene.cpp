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

#include <optional>

namespace Galaxy {
namespace {

constexpr float SurfaceSize = 1000;

struct Landing {
    std::optional<Planet> Site;
    std::optional<ExplorationData> Data;
};

} // namespace

void BindPlanet(Engine::Context& scene, const Planet& planet) {
    scene.Add<Landing>();
    auto& landing = scene.Get<Landing>();
    scene.Refer(landing.Site.emplace(planet));
    const auto ship = scene.Get<Player::PlayerFleet>().ExplorationShip();
    scene.Refer(landing.Data.emplace(planet, scene.Get<GameDatabase::Database>(), scene.Get<Player::LootGenerator>(),
                                     ship ? ship->Experience().Level() : 0));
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
