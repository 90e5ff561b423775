#include "world/galaxy/content/StarContents.h"

#include "session/SessionData.h"
#include "world/galaxy/stars/StarData.h"
#include "world/game/RandomGenerator.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/player/loot/LootGenerator.h"
#include "world/player/MotherShip.h"
#include "world/quests/QuestEvent.h"

namespace Galaxy {

StarContents::StarContents(Engine::Context& context)
    : Database(context),
      Session(context),
      Random(context),
      Stars(context),
      Planets(context),
      MotherShip(context),
      PlayerFleet(context),
      Items(context),
      Loot(context),
      ContentChanged(context),
      QuestEvents(context) {}

} // namespace Galaxy
