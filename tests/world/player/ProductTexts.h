#pragma once

#include "world/player/items/Product.h"

#include <algorithm>
#include <stdexcept>
#include <string>

// "m*120 a13*4": the id and the quantity of each product.
inline std::string Listed(const Player::Products& products) {
    std::string text;
    for (const auto& product : products)
        text += (text.empty() ? "" : " ") + product.Type().Id() + "*" + std::to_string(product.Quantity());
    return text;
}

inline Player::Products OfKind(Player::Products products, Player::ItemKind kind) {
    std::erase_if(products, [=](const Player::Product& product) { return product.Type().Kind() != kind; });
    return products;
}

inline Player::Product WithId(const Player::Products& products, const std::string& id) {
    for (const auto& product : products)
        if (product.Type().Id() == id) return product;
    throw std::invalid_argument("There is no " + id + " among " + Listed(products));
}
