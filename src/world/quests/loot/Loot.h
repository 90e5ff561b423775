#pragma once

#include "world/player/items/Product.h"

#include <algorithm>
#include <vector>

namespace Quests {

// What a quest gives to the player, or takes away.
struct Loot {
    std::vector<Player::LootItem> Items;

    bool CanBeRemoved() const {
        return std::ranges::all_of(Items, [](const auto& item) { return item.Type.MaxItemsToTake() >= item.Quantity; });
    }
    Player::Products ToProducts() const { return Player::ToProducts(Items); }
    void Give() const {
        for (const auto& item : Items) item.Type.Give(item.Quantity);
    }
    void Remove() const {
        for (const auto& item : Items) item.Type.Take(item.Quantity);
    }
};

} // namespace Quests
