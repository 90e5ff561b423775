#pragma once

namespace Engine {
class Context;
}

namespace Combat {

// Lists the services of a battle, in the order in which they work. The context needs `SceneSettings`.
void AddBattleServices(Engine::Context& scene);

} // namespace Combat
