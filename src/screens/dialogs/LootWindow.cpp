#include "screens/dialogs/LootWindow.h"

#include "world/player/items/Product.h"

namespace Screens {

void LootWindow::Opened(const Gui::WindowArgs& args) {
    Player::Products products;
    for (std::size_t i = 0; i < args.Count(); ++i) products.push_back(args.Get<Player::Product>(i));
    _items.Show(products, [](ProductItem& item, const auto& product) { item.Show(product); });
}

} // namespace Screens
