#pragma once

#include <unordered_map>

namespace Common {

// Counts things, for example how many of a component a ship has.
template <class Item> class SimpleInventory {
public:
    bool IsDirty = false; // set by every change; whoever reads it clears it

    int GetQuantity(const Item& item) const {
        const auto found = _items.find(item);
        return found == _items.end() ? 0 : found->second;
    }
    const std::unordered_map<Item, int>& Items() const { return _items; }

    void Add(const Item& item, int quantity) {
        if (quantity < 1) return;
        _items[item] += quantity;
        IsDirty = true;
    }

    // Takes up to `quantity` and says how many there were.
    int Remove(const Item& item, int quantity) {
        const auto found = _items.find(item);
        if (quantity < 1 || found == _items.end()) return 0;
        IsDirty = true;
        if (quantity < found->second) {
            found->second -= quantity;
            return quantity;
        }
        const int all = found->second;
        _items.erase(found);
        return all;
    }

    void Clear() {
        _items.clear();
        IsDirty = true;
    }

private:
    std::unordered_map<Item, int> _items;
};

} // namespace Common
