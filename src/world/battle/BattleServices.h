#pragma once

namespace Engine {
class Context;
}

namespace Game {

// Lists what the program needs to start battles.
void AddBattles(Engine::Context& context);

} // namespace Game
