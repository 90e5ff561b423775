#pragma once

#include "engine/controls/scrolling/List.h"
#include "gui/widgets/Widget.h"
#include "gui/windows/Screen.h"

namespace Player {
class Product;
}

namespace Screens {

// Shows what the player has been given. Each of its arguments is one product.
class LootWindow : public Gui::Screen {
public:
    using Screen::Screen;

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    class ExtractedItem : public Gui::Widget {
    public:
        void Show(const Player::Product& product);

    private:
        Picture _icon{*this, "Icon"};
        Text _name{*this, "Name"};
        Text _quantity{*this, "Quantity"};
    };

    Engine::List<ExtractedItem> _items{*this, "Items"};
};

} // namespace Screens
