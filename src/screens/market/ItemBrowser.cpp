#include "screens/market/ItemBrowser.h"

#include "common/values/Money.h"
#include "engine/Context.h"
#include "screens/market/ItemFilter.h"
#include "services/audio/SoundPlayer.h"
#include "services/text/Localization.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/PlayerResources.h"

#include <algorithm>
#include <cmath>
#include <string>

using Player::Product;

namespace Screens {
namespace {

// Equal parts are often offered apart, so a stack that is used up may be followed by one that looks the same.
bool IsSameStack(const Product& before, const Product& now) {
    return before.Type().Id() == now.Type().Id() && (before.Quantity() > 0) == (now.Quantity() > 0);
}

} // namespace

ItemBrowser::ItemBrowser(Engine::Context& context)
    : LargeWindow(context),
      _guiHelper(context),
      _localization(context),
      _resources(context),
      _sounds(context) {
    _filter.OnChanged = [this](int) {
        Refresh();
        _list.GoToListItem(0);
    };
    _quantitySlider.OnChanged = [this](float value) { SetQuantity(value); };
    _trade.OnClick = [this] { Trade(); };
    _moreInfo.OnClick = [this] {
        if (const auto* product = Selected()) _guiHelper.ShowItemInfoWindow(*product);
    };
}

void ItemBrowser::Begin(Deal deal) {
    _deal = deal;
    _selected.reset();
    Refresh();
    _list.GoToListItem(0);
}

const Product* ItemBrowser::Selected() const {
    return _selected ? &_products[*_selected] : nullptr;
}

bool ItemBrowser::IsAffordable(const Product& product) const {
    return _deal != Deal::Buy || _resources.IsEnough(product.Price());
}

int ItemBrowser::MaxQuantity(const Product& product) const {
    const auto price = product.Price();
    if (_deal == Deal::Sell) return product.Quantity();
    if (_deal == Deal::Scrap) return price.Amount > 0 ? product.Quantity() : 0;

    const int available = std::min(product.Quantity(), product.Type().MaxItemsToGive());
    return price.Amount > 0 ? std::min(available, _resources.TimesAffordable(price)) : available;
}

// A button that cannot be pressed says what is lacking.
std::string_view ItemBrowser::TradeCaption(const Product* product) const {
    if (_deal == Deal::Sell) return "$TradeSell";
    const bool isRefused = product && _maxQuantity < 1;
    if (_deal == Deal::Scrap) return isRefused ? "$TradeWorthless" : "$TradeScrap";
    if (!isRefused) return "$Buy";
    if (!IsAffordable(*product)) return "$TradeCannotAfford";
    return product->Quantity() < 1 ? "$TradeSoldOut" : "$TradeNoRoom";
}

void ItemBrowser::Trade() {
    if (!Selected()) return;
    const auto product = *Selected(); // Hearing of the payment may rebuild the list.
    if (product.Type().Kind() != Player::ItemKind::PlayerShip) return Trade(product);
    // A ship takes its experience along, and no market sells it back.
    _guiHelper.ShowConfirmation(_localization.GetString("$SellShipConfirmation", product.Type().Name()),
                                [this, product] { Trade(product); });
}

void ItemBrowser::Trade(const Product& product) {
    const bool isDone = _deal == Deal::Buy ? product.Buy(_quantity) : product.Sell(_quantity);
    isDone ? FinishTrade() : Refresh();
    if (isDone && _deal == Deal::Buy) _guiHelper.ShowContents(product.Type());
}

void ItemBrowser::FinishTrade() {
    _sounds.Play(Common::AudioClipId(_deal == Deal::Scrap ? "remove" : "trade"));
    Refresh();
}

void ItemBrowser::Refresh() {
    const auto before = Selected() ? std::optional(*Selected()) : std::nullopt;
    _products = Goods(_deal);
    const bool hasGoods = !_products.empty();
    const auto filter = static_cast<ItemFilter>(_filter.Value());
    std::erase_if(_products, [filter](const Product& product) { return !Passes(product.Type(), filter); });
    SortByKind(_products);
    if (_selected && (*_selected >= std::ssize(_products) || !IsSameStack(*before, _products[*_selected])))
        _selected.reset();

    const auto* whyEmpty = hasGoods ? "$TradeNoneOfKind" : _deal == Deal::Buy ? "$TradeNoOffers" : "$TradeHoldIsEmpty";
    _emptyLabel.Set(_localization.GetString(whyEmpty));
    _emptyLabel.SetActive(_products.empty());
    _list.Show(static_cast<int>(_products.size()), [this](InventoryItem& row, int index) { FillRow(row, index); });
    RefreshSelection();
}

void ItemBrowser::FillRow(InventoryItem& row, int index) {
    row.Show(_products[index], IsAffordable(_products[index]));
    row.Select.SetSilently(_selected == index);
    row.Details.OnClick = [this, index] { _guiHelper.ShowItemInfoWindow(_products[index]); };
    row.Select.OnChanged = [this, index](bool isOn) {
        _selected = isOn ? std::optional(index) : std::nullopt;
        _list.MarkForRefresh();
        RefreshSelection();
    };
}

void ItemBrowser::RefreshSelection() {
    const auto* product = Selected();
    if (product) _description.Show(product->Type());
    _description.SetActive(product != nullptr);
    _selectHint.SetActive(!product && !_products.empty());
    const bool canSelect = std::ranges::any_of(_products, [this](const auto& other) { return IsAffordable(other); });
    _selectHint.Set(_localization.GetString(canSelect ? "$TradeSelectHint" : "$TradeTooDearHint"));
    _moreInfo.SetActive(product != nullptr);
    _totalPanel.SetActive(product && product->Price().Amount > 0);

    _maxQuantity = product ? MaxQuantity(*product) : 0;
    _trade.SetInteractable(_maxQuantity > 0);
    _trade.SetText(_localization.GetString(TradeCaption(product)));
    _quantityPanel.SetActive(_maxQuantity > 1);
    if (_maxQuantity > 1) _quantitySlider.SetRange(1, static_cast<float>(_maxQuantity), true);
    _quantitySlider.SetSilently(1);
    SetQuantity(1);
}

// The slider's float may lie above a very large maximum, so the limit is applied in double precision.
void ItemBrowser::SetQuantity(float value) {
    _quantity = static_cast<int>(std::clamp<double>(std::nearbyint(value), 1, std::max(_maxQuantity, 1)));
    _quantityText.Set("×" + Common::Money(_quantity).ToString());
    if (const auto* product = Selected()) _total.Show(product->Price() * _quantity);
}

} // namespace Screens
