#pragma once

#include "engine/controls/interactive/Button.h"
#include "engine/controls/interactive/Toggle.h"
#include "gui/widgets/PricePanel.h"
#include "screens/items/ProductItem.h"

namespace Screens {

// A product with its price, as a row that the player selects. Its layout is "Shared/InventoryItem".
class InventoryItem : public Gui::Widget {
public:
    Engine::Toggle Select{*this, "Select"};
    Engine::Button Details{*this, "Details"};

    // What the player cannot afford is pale and cannot be selected, but its picture is a button that shows its details.
    void Show(const Player::Product& product, bool isAffordable = true);

private:
    ProductItem _product{*this, "Product"};
    Engine::Text _outOfStock{*this, "OutOfStock"};
    Gui::PricePanel _price{*this, "Price"};
};

} // namespace Screens
