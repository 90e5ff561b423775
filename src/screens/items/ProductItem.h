#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/Text.h"
#include "gui/widgets/Widget.h"

namespace Player {
class Product;
}

namespace Screens {

// A product in a list: its icon, name, description and quantity, and a ship's class and level. Its layout is
// "Shared/ProductItem". It is a row of loot by itself, and the left part of the rows that also have a price.
class ProductItem : public Gui::Widget {
public:
    using Widget::Widget;

    void Show(const Player::Product& product);

private:
    Engine::Picture _icon{*this, "Icon"};
    Engine::Text _rank{*this, "Rank"};
    Engine::Text _name{*this, "Name"};
    Engine::Text _description{*this, "Description"};
    Engine::Text _quantity{*this, "Quantity"};
};

} // namespace Screens
