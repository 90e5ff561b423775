#include "screens/dialogs/LootWindow.h"

#include "services/ResourceLocator.h"
#include "world/player/markets/Product.h"

#include <string>

namespace Screens {

void LootWindow::Opened(const Gui::WindowArgs& args) {
    Player::Products products;
    for (std::size_t i = 0; i < args.Count(); ++i) products.push_back(args.Get<Player::Product>(i));
    _items.Show(products, [](ExtractedItem& item, const auto& product) { item.Show(product); });
}

void LootWindow::ExtractedItem::Show(const Player::Product& product) {
    _icon.Set(Resources().GetSprite(product.Type().Icon()));
    _icon.SetTint(product.Type().Color());
    _name.Set(product.Type().Name());
    _quantity.Set("× " + std::to_string(product.Quantity()));
    _quantity.SetActive(product.Quantity() > 1);
}

} // namespace Screens
