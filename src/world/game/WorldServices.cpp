#include "world/game/WorldServices.h"

#include "world/game/RandomGenerator.h"
#include "world/player/PlayerServices.h"

namespace Game {

void AddWorld(Engine::Context& context) {
    context.Add<RandomGenerator>();
    Player::AddPlayer(context);
}

} // namespace Game
