#include "world/player/PlayerServices.h"

#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/items/ItemTypeFactory.h"
#include "world/player/loot/DailyReward.h"
#include "world/player/loot/LootGenerator.h"
#include "world/player/markets/InventoryFactory.h"
#include "world/player/markets/MarketStocks.h"
#include "world/player/markets/ProductFactory.h"
#include "world/player/MotherShip.h"
#include "world/player/PlayerResources.h"
#include "world/player/research/Research.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/skills/Skills.h"
#include "world/player/workshop/Shipyard.h"
#include "world/player/workshop/Workshop.h"

namespace Player {

void AddPlayer(Engine::Context& context) {
    context.Add<DailyRewardAvailableSignal>();

    context.Add<Skills>();
    context.Add<PlayerSkills>();
    context.Add<PlayerResources>();
    context.Add<PlayerInventory>();
    context.Add<PlayerFleet>();
    context.Add<Technologies>();
    context.Add<Research>();
    context.Add<MotherShip>();
    context.Add<ItemTypeFactory>();
    context.Add<ProductFactory>();
    context.Add<LootGenerator>();
    context.Add<MarketStocks>();
    context.Add<InventoryFactory>();
    context.Add<DailyReward>();
    context.Add<Workshop>();
    context.Add<Shipyard>();
}

} // namespace Player
