#include "world/game/WorldServices.h"

#include "world/galaxy/GalaxyServices.h"
#include "world/game/battle/BattleServices.h"
#include "world/game/messages/GuiHelper.h"
#include "world/game/RandomGenerator.h"
#include "world/game/time/GameTime.h"
#include "world/game/time/HolidayManager.h"
#include "world/game/time/InternetTimeService.h"
#include "world/player/PlayerServices.h"
#include "world/quests/QuestServices.h"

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
    Quests::AddQuests(context);
    // The galaxy comes last. In a new game it secures the home star, and whoever hears of that must be ready.
    Galaxy::AddGalaxy(context);
}

} // namespace Game
