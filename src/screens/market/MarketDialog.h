#pragma once

#include "screens/market/ItemBrowser.h"
#include "world/player/markets/Inventory.h"

namespace Screens {

// Where the player trades. Its arguments are two `SharedInventory`: the market's goods, and those it would buy.
class MarketDialog : public ItemBrowser {
public:
    explicit MarketDialog(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;
    Player::Products Goods(Deal deal) override { return (deal == Deal::Buy ? _market : _player)->Items(); }
    void Refresh() override;

private:
    void ShowTab(int tab);
    void SellJunk();

    Player::SharedInventory _market;
    Player::SharedInventory _player;
    Engine::ToggleGroup _tabs{*this, "Tabs"};
    Button _sellJunk{*this, "SellJunk"};
};

} // namespace Screens
