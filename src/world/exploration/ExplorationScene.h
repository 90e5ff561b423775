#pragma once

namespace Engine {
class Context;
}

namespace Galaxy {

class Planet;

// Hands a planet to its scene, with all that it holds. The scene keeps both, since it may outlive the state.
void BindPlanet(Engine::Context& scene, const Planet& planet);

// Lists the services that play a landing on the bound planet, without its windows.
void AddExplorationScene(Engine::Context& scene);

} // namespace Galaxy
