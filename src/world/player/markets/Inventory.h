#pragma once

#include "world/player/items/Product.h"

#include <functional>
#include <memory>
#include <optional>

namespace Player {

// One side of a market's screen: the trader's goods, or the player's. `InventoryFactory` makes them.
class Inventory {
public:
    // When the list is built. Those that keep it leave out what has been bought out.
    enum class Restock { OnEveryRead, AfterRefresh, Never };

    Inventory(Restock restock, std::function<Products()> build) : _restock(restock), _build(std::move(build)) {}

    Products Items();
    void Refresh();

private:
    Restock _restock;
    std::function<Products()> _build;
    std::optional<Products> _kept;
};

using SharedInventory = std::shared_ptr<Inventory>;

} // namespace Player
