#pragma once

#include "engine/controls/interactive/Slider.h"
#include "engine/controls/scrolling/ListScrollRect.h"
#include "screens/items/InventoryItem.h"
#include "screens/items/ItemDescriptionPanel.h"
#include "screens/items/LargeWindow.h"
#include "world/player/items/Product.h"

#include <optional>
#include <string_view>

namespace Game {
class GuiHelper;
}
namespace Player {
class PlayerResources;
}
namespace Services {
class SoundPlayer;
}

namespace Screens {

// What the market and the cargo hold share: a list of goods with filters on the left, and on the right the selected
// product, a quantity and the button that trades it. Its layout is "StarMap/ItemBrowser".
//
// When a stack is gone, nothing is selected, so that a second click doesn't trade the product that has moved up.
class ItemBrowser : public LargeWindow {
public:
    explicit ItemBrowser(Engine::Context& context);

protected:
    enum class Deal { Buy, Sell, Scrap };

    virtual Player::Products Goods(Deal deal) = 0; // in any order for buying and scrapping
    virtual void Refresh();

    void Begin(Deal deal); // It starts at the top of the list, with nothing selected.
    void ClearFilter() { _filter.SetSilently(-1); }
    void FinishTrade();
    Deal CurrentDeal() const { return _deal; }

    const Game::GuiHelper& _guiHelper;
    const Services::Localization& _localization;

private:
    const Player::Product* Selected() const;
    bool IsAffordable(const Player::Product& product) const;
    int MaxQuantity(const Player::Product& product) const;
    std::string_view TradeCaption(const Player::Product* product) const;
    void Trade();
    void Trade(const Player::Product& product);

    void FillRow(InventoryItem& row, int index);
    void RefreshSelection();
    void SetQuantity(float value);

    const Player::PlayerResources& _resources;
    Services::SoundPlayer& _sounds;

    Deal _deal = Deal::Buy;
    Player::Products _products; // as the list shows them
    std::optional<int> _selected;
    int _maxQuantity = 0;
    int _quantity = 1;

    Engine::ToggleGroup _filter{*this, "Filter"};
    Engine::LongList<InventoryItem> _list{*this, "ItemList"};
    Text _emptyLabel{*this, "EmptyLabel"};
    Text _selectHint{*this, "SelectHint"};
    ItemDescriptionPanel _description{*this, "Item"};
    Engine::Row _quantityPanel{*this, "QuantityPanel"};
    Engine::Slider _quantitySlider{*this, "QuantitySlider"};
    Text _quantityText{*this, "QuantityText"};
    Engine::Row _totalPanel{*this, "TotalPanel"};
    Gui::PricePanel _total{*this, "Total"};
    Button _moreInfo{*this, "MoreInfo"};
    Button _trade{*this, "Trade"};
};

} // namespace Screens
