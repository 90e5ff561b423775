#pragma once

namespace Combat {
class Scene;
class SpaceObjectFactory;
} // namespace Combat

// What a battlefield has besides its ships.
namespace Game {

// Their hit points and the damage that they do grow with `power`.
void ScatterAsteroids(Combat::Scene& scene, Combat::SpaceObjectFactory& objects, float power);

void PlacePlanet(Combat::Scene& scene, Combat::SpaceObjectFactory& objects);

} // namespace Game
