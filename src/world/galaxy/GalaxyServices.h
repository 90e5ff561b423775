#pragma once

namespace Engine {
class Context;
}

namespace Galaxy {

// Lists the model of the galaxy, with its signals.
void AddGalaxy(Engine::Context& context);

} // namespace Galaxy
