#pragma once

#include "engine/controls/scrolling/List.h"
#include "gui/windows/Screen.h"
#include "screens/items/ProductItem.h"

namespace Screens {

// Shows what the player has been given. Each of its arguments is one product.
class LootWindow : public Gui::Screen {
public:
    using Screen::Screen;

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    Engine::List<ProductItem> _items{*this, "Items"};
};

} // namespace Screens
