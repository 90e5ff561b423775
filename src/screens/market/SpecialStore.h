#pragma once

#include "engine/controls/scrolling/List.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "screens/items/LargeWindow.h"
#include "screens/items/ProductItem.h"
#include "world/player/markets/Inventory.h"

namespace Game {
class GuiHelper;
}
namespace Player {
class PlayerResources;
}
namespace Services {
class Localization;
class SoundPlayer;
} // namespace Services

namespace Screens {

// A store that sells one unit at a time, as the arena does for tokens and the Christmas tree for snowflakes. Its
// argument is the `SharedInventory`.
class SpecialStore : public LargeWindow {
public:
    explicit SpecialStore(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;
    void Refresh();

    const Game::GuiHelper& _guiHelper;
    const Services::Localization& _localization;

private:
    struct Offer : Engine::Form {
        int Index = 0;
        Button Details{*this, "Details"};
        ProductItem Product{*this, "Product"};
        Gui::PricePanel Price{*this, "Price"};
        Button Buy{*this, "Buy"};
    };

    void FillRow(Offer& row, int index);
    bool CanBuy(const Player::Product& product) const;
    void Buy(Offer& row);

    const Player::PlayerResources& _resources;
    Services::SoundPlayer& _sounds;
    Player::SharedInventory _inventory;
    Player::Products _products;
    Engine::ScrollView _scroll{*this, "Scroll"};
    Engine::List<Offer> _list{*this, "ItemList"};
    Text _emptyLabel{*this, "EmptyLabel"};
};

} // namespace Screens
