#pragma once

#include "engine/Context.h"
#include "screens/market/ItemBrowser.h"
#include "world/player/markets/InventoryFactory.h"

namespace Screens {

// What the player carries. Anything that has a price can be scrapped here: ships for what a market would pay, all else
// for less.
class CargoHold : public ItemBrowser {
public:
    explicit CargoHold(Engine::Context& context) : ItemBrowser(context), _inventories(context) {}

protected:
    void Opened(const Gui::WindowArgs&) override {
        ClearFilter();
        Begin(Deal::Scrap);
    }
    Player::Products Goods(Deal) override { return _inventories.CreateCargoHoldInventory()->Items(); }

private:
    const Player::InventoryFactory& _inventories;
};

} // namespace Screens
