#include "screens/market/MarketDialog.h"

#include "screens/market/ItemFilter.h"
#include "services/text/Localization.h"
#include "world/player/items/GuiHelper.h"

#include <algorithm>

namespace Screens {
namespace {

constexpr int BuyTab = 0;

} // namespace

MarketDialog::MarketDialog(Engine::Context& context) : ItemBrowser(context) {
    _tabs.OnChanged = [this](int tab) { ShowTab(tab); };
    _sellJunk.OnClick = [this] {
        _guiHelper.ShowConfirmation(_localization.GetString("$SellAllTrashConfirmation"), [this] { SellJunk(); });
    };
}

void MarketDialog::Opened(const Gui::WindowArgs& args) {
    _market = args.Get<Player::SharedInventory>(0);
    _player = args.Get<Player::SharedInventory>(1);
    _tabs.SetSilently(BuyTab);
    ShowTab(BuyTab);
}

void MarketDialog::ShowTab(int tab) {
    if (tab == BuyTab) ClearFilter();
    Begin(tab == BuyTab ? Deal::Buy : Deal::Sell);
}

void MarketDialog::Refresh() {
    ItemBrowser::Refresh();
    const bool isSelling = CurrentDeal() == Deal::Sell;
    _sellJunk.SetActive(isSelling);
    _sellJunk.SetInteractable(isSelling && std::ranges::any_of(_player->Items(), IsJunk));
}

void MarketDialog::SellJunk() {
    for (const auto& product : _player->Items())
        if (IsJunk(product)) product.Sell(product.Quantity());
    FinishTrade();
}

} // namespace Screens
