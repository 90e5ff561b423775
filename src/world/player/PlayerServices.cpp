#include "world/player/PlayerServices.h"

#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/PlayerResources.h"
#include "world/player/research/Research.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/skills/Skills.h"

namespace Player {

void AddPlayer(Engine::Context& context) {
    context.Add<Skills>();
    context.Add<PlayerSkills>();
    context.Add<PlayerResources>();
    context.Add<PlayerInventory>();
    context.Add<PlayerFleet>();
    context.Add<Technologies>();
    context.Add<Research>();
}

} // namespace Player
