#include "world/battle/scene/Scenery.h"

#include "combat/factories/SpaceObjectFactory.h"
#include "combat/units/Scene.h"

#include <cmath>

namespace Game {
namespace {

constexpr int AsteroidCount = 10;
constexpr float AsteroidClearance = 20; // from every ship

float Pale(float channel) {
    return channel + (0.5f - channel) / 2;
}

} // namespace

void ScatterAsteroids(Combat::Scene& scene, Combat::SpaceObjectFactory& objects, float power) {
    for (int i = 0; i < AsteroidCount; ++i) {
        const float size = 2 + 3 * scene.Random().NextFloat();
        const auto position = scene.FindFreePlace(AsteroidClearance, Combat::UnitSide::Undefined);
        const auto velocity = Combat::InsideUnitCircle(scene.Random()) * (10 / size);
        objects.CreateAsteroid(position, velocity, size, 5 * size * size, 100 * power * size * size, power);
    }
}

void PlacePlanet(Combat::Scene& scene, Combat::SpaceObjectFactory& objects) {
    auto& random = scene.Random();
    const float red = random.NextFloat();
    const float green = std::sqrt(1 - red * red);
    const float blue = random.NextFloat();
    const float x = random.NextFloat() * scene.Settings().AreaWidth;
    const float y = random.NextFloat() * scene.Settings().AreaHeight;
    const float size = 30 + 10 * random.NextFloat();
    objects.CreatePlanet({x, y}, size, {Pale(red), Pale(green), Pale(blue), 1});
}

} // namespace Game
