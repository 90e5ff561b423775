#pragma once

#include "world/player/items/Product.h"

#include <algorithm>
#include <vector>

namespace Quests {

// What a quest gives to the player, or takes away.
struct Loot {
    std::vector<Player::LootItem> Items;

    bool CanBeRemoved() const {
        return std::ranges::all_of(Items,
                                   [](const auto& item) { return item.Type.MaxItemsToWithdraw() >= item.Quantity; });
    }
    Player::Products ToProducts() const {
        Player::Products products;
        for (const auto& item : Items) products.push_back(Player::Product::Create(item.Type, item.Quantity));
        return products;
    }
    void Consume() const {
        for (const auto& item : Items) item.Type.Consume(item.Quantity);
    }
    void Remove() const {
        for (const auto& item : Items) item.Type.Withdraw(item.Quantity);
    }
};

} // namespace Quests
