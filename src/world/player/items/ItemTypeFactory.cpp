#include "world/player/items/ItemTypeFactory.h"

#include "database/Database.h"
#include "gui/Interface.h"
#include "services/online/Advertisements.h"
#include "services/scenes/Messenger.h"
#include "services/text/Localization.h"
#include "world/galaxy/regions/RegionMap.h"
#include "world/galaxy/stars/StarMap.h"
#include "world/game/RandomGenerator.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/PlayerResources.h"
#include "world/player/research/Research.h"
#include "world/player/skills/PlayerSkills.h"

namespace Player {

ItemTypeFactory::ItemTypeFactory(Engine::Context& context)
    : _database(context),
      _localization(context),
      _messenger(context),
      _advertisements(context),
      _interface(context),
      _random(context),
      _starMap(context),
      _regions(context),
      _resources(context),
      _skills(context),
      _inventory(context),
      _fleet(context),
      _research(context) {}

std::function<std::string()> ItemTypeFactory::Text(std::string key) const {
    return [this, key = std::move(key)] { return _localization.GetString(key); };
}

} // namespace Player
