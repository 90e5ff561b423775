#pragma once

namespace Engine {
class Context;
}

namespace Game {

// Lists the services that a game is played with, and their signals. They hear of a new session in this order.
void AddWorld(Engine::Context& context);

} // namespace Game
