#pragma once

#include <filesystem>

namespace Engine {
class Context;
}

namespace Game {

// Lists the arena's client, its signals, and the arena on the device, which keeps its records in the file. They stand
// on `AddWorld`, the account and `Services::ArenaRequests`.
void AddArena(Engine::Context& context, const std::filesystem::path& file);

} // namespace Game
