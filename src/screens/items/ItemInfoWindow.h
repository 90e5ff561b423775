#pragma once

#include "gui/windows/Screen.h"
#include "screens/items/ItemDescriptionPanel.h"
#include "world/player/items/Product.h"

namespace Screens {

// Shows the details of an item. Its argument is the product.
class ItemInfoWindow : public Gui::Screen {
public:
    using Screen::Screen;

protected:
    void Opened(const Gui::WindowArgs& args) override {
        const auto* product = args.TryGet<Player::Product>(0);
        product ? _item.Show(product->Type()) : _item.Clear();
    }

private:
    ItemDescriptionPanel _item{*this, "Item"};
};

} // namespace Screens
