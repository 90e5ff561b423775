#pragma once

namespace Engine {
class Context;
}

namespace Galaxy {

// Lists what the encounters at all stars share, and who reports the player's arrivals.
void AddEncounters(Engine::Context& context);

} // namespace Galaxy
