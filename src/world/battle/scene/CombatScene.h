#pragma once

#include <memory>

namespace Engine {
class Context;
}

namespace Game {

class CombatModel;

// Hands a battle to its scene. The scene keeps it, since it may outlive the state that began the battle.
void BindCombatModel(Engine::Context& scene, std::shared_ptr<CombatModel> model);

// Lists the services that play the bound battle, without its windows.
void AddCombatScene(Engine::Context& scene);

} // namespace Game
