#include "screens/stars/BlackMarketPanel.h"

#include "world/player/markets/InventoryFactory.h"
#include "world/states/CampaignSignals.h"

namespace Screens {

BlackMarketPanel::BlackMarketPanel(Engine::Context& context)
    : StarPanel(context),
      _openShop(context),
      _inventories(context) {
    _store.OnClick = [this] {
        _openShop.Fire(_inventories.CreateBlackMarketInventory(CurrentStar().Id()),
                       _inventories.CreateBlackMarketPlayerInventory());
    };
}

} // namespace Screens
