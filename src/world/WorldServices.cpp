#include "world/WorldServices.h"

#include "world/battle/BattleServices.h"
#include "world/encounters/EncounterServices.h"
#include "world/galaxy/GalaxyServices.h"
#include "world/game/RandomGenerator.h"
#include "world/game/time/GameTime.h"
#include "world/game/time/HolidayManager.h"
#include "world/game/time/InternetTimeService.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/PlayerServices.h"
#include "world/quests/QuestServices.h"
#include "world/starmap/GalaxyFilter.h"

namespace Game {

void AddWorld(Engine::Context& context) {
    context.Add<ServerTimeReceivedSignal>();

    context.Add<RandomGenerator>();
    context.Add<GameTime>();
    context.Add<InternetTimeService>();
    context.Add<HolidayManager>();
    context.Add<GuiHelper>();
    Player::AddPlayer(context);
    AddBattles(context);
    Galaxy::AddEncounters(context);
    Quests::AddQuests(context);
    // The galaxy comes last. In a new game it secures the home star, and whoever hears of that must be ready.
    Galaxy::AddGalaxy(context);
    context.Add<Galaxy::GalaxyFilter>();
}

} // namespace Game
