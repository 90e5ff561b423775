#include "world/encounters/EncounterServices.h"

#include "world/encounters/Encounters.h"
#include "world/encounters/QuestEvent.h"
#include "world/encounters/StarMapManager.h"

namespace Galaxy {

void AddEncounters(Engine::Context& context) {
    context.Add<Quests::QuestEventSignal>();

    context.Add<Encounters>();
    context.Add<Player::StarMapManager>();
}

} // namespace Galaxy
