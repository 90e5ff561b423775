#pragma once

#include "common/values/Money.h"
#include "world/player/items/Product.h"

#include <string>

namespace Screens {

// How many there are of a product: "×3". Money that the player is given is a sum and has no sign, but a market sells
// stars by the piece.
inline std::string QuantityText(const Player::Product& product) {
    const bool isSum = product.Type().Kind() == Player::ItemKind::Currency && product.Price().Amount == 0;
    return (isSum ? "" : "×") + Common::Money(product.Quantity()).ToString();
}

} // namespace Screens
