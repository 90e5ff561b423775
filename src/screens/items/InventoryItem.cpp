#include "screens/items/InventoryItem.h"

#include "world/player/items/Product.h"

namespace Screens {

void InventoryItem::Show(const Player::Product& product, bool isAffordable) {
    _product.Show(product);
    _price.Show(product.Price(), isAffordable);
    _outOfStock.SetActive(isAffordable && product.Quantity() < 1);
    Select.SetInteractable(isAffordable);
    Details.SetActive(!isAffordable);
}

} // namespace Screens
