#pragma once

#include "screens/stars/StarPanel.h"

namespace Game {
struct OpenShopSignal;
}
namespace Player {
class InventoryFactory;
}

namespace Screens {

// Leads to the shop of a black market.
class BlackMarketPanel : public StarPanel {
public:
    explicit BlackMarketPanel(Engine::Context& context);

private:
    Game::OpenShopSignal& _openShop;
    const Player::InventoryFactory& _inventories;

    Button _store{*this, "Store"};
};

} // namespace Screens
