#pragma once

namespace Engine {
class Context;
}

namespace Player {

// Lists all that belongs to the player, with its signals.
void AddPlayer(Engine::Context& context);

} // namespace Player
