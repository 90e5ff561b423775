#include "screens/market/SpecialStore.h"

#include "engine/Context.h"
#include "services/audio/SoundPlayer.h"
#include "services/text/Localization.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/PlayerResources.h"

#include <ranges>

namespace Screens {

SpecialStore::SpecialStore(Engine::Context& context)
    : LargeWindow(context),
      _guiHelper(context),
      _localization(context),
      _resources(context),
      _sounds(context) {}

void SpecialStore::Opened(const Gui::WindowArgs& args) {
    _inventory = args.Get<Player::SharedInventory>(0);
    _wallet.ShowSpecialCurrency(Common::Currency::None);
    Refresh();
    _scroll.SetPosition(Engine::Axis::Vertical, 0);
}

void SpecialStore::Refresh() {
    _inventory->Refresh();
    _products = _inventory->Items();
    if (!_products.empty()) _wallet.ShowSpecialCurrency(_products.front().Price().Currency);
    _emptyLabel.SetActive(_products.empty());
    _list.Show(std::views::iota(0, static_cast<int>(_products.size())),
               [this](Offer& row, int index) { FillRow(row, index); });
}

void SpecialStore::FillRow(Offer& row, int index) {
    const auto& product = _products[index];
    row.Index = index;
    row.Product.Show(product);
    row.Price.Show(product.Price(), _resources.IsEnough(product.Price()));
    row.Buy.SetInteractable(CanBuy(product));

    if (row.Buy.OnClick) return; // A purchase refills its row, while this handler still runs.
    row.Buy.OnClick = [this, &row] { Buy(row); };
    row.Details.OnClick = [this, &row] { _guiHelper.ShowItemInfoWindow(_products[row.Index]); };
}

bool SpecialStore::CanBuy(const Player::Product& product) const {
    return _resources.IsEnough(product.Price()) && product.Quantity() > 0 && product.Type().MaxItemsToGive() > 0;
}

void SpecialStore::Buy(Offer& row) {
    const auto product = _products[row.Index]; // Hearing of the payment may rebuild the list.
    if (CanBuy(product) && product.Buy(1)) {
        _sounds.Play(Common::AudioClipId("buy"));
        // The arena's prizes never run out, so the list shows nothing of a purchase.
        _guiHelper.ShowMessage(_localization.GetString("$TradeBought", product.Type().Name()));
        _guiHelper.ShowContents(product.Type());
    }
    // The row appears anew, so that half of a double click buys neither a second one nor what has moved up.
    row.SetActive(false);
    Refresh();
}

} // namespace Screens
