#include "world/arena/ArenaServices.h"

#include "world/arena/LocalArena.h"
#include "world/arena/OfflineMultiplayer.h"

namespace Game {

void AddArena(Engine::Context& context, const std::filesystem::path& file) {
    context.Add<MultiplayerStatusChangedSignal>();
    context.Add<EnemyFoundSignal>();
    context.Add<EnemyFleetLoadedSignal>();

    context.Add<LocalArena::Settings>();
    context.Get<LocalArena::Settings>().File = file;
    context.Add<LocalArena>();
    context.Add<OfflineMultiplayer>();
}

} // namespace Game
