#pragma once

#include "common/containers/SlotTable.h"
#include "common/math/Wrap.h"
#include "common/Signal.h"

#include <algorithm>
#include <stdexcept>

namespace Player {

// How many of each item somebody has, outside the saved game. Its owner copies it there when it is dirty.
template <class Item> class GameItemCollection {
    using Table = Common::SlotTable<Item, int>;

public:
    using const_iterator = Common::Walk<Table>;
    using iterator = const_iterator;
    using value_type = typename Table::Entry;

    Common::Event<> CollectionChangedEvent;

    int Count() const { return static_cast<int>(_items.Count()); }
    int GetQuantity(const Item& item) const {
        const auto* quantity = _items.Find(item);
        return quantity ? *quantity : 0;
    }
    int operator[](const Item& item) const { return GetQuantity(item); }

    const_iterator begin() const { return const_iterator(_items); }
    const_iterator end() const { return {}; }

    // Quantities are taken as they are: an item with 0 or less stays listed.
    void SetValue(const Item& item, int quantity) {
        _items.Set(item, quantity);
        SetDirty(true);
    }
    void Add(const Item& item, int amount) { SetValue(item, Common::Wrap(std::int64_t(GetQuantity(item)) + amount)); }

    // Takes up to `amount` and says how many there were.
    int Remove(const Item& item, int amount) {
        const auto* stored = _items.Find(item);
        if (!stored) return 0;
        const int quantity = *stored;
        if (quantity > amount) {
            _items.Set(item, Common::Wrap(std::int64_t(quantity) - amount));
        } else {
            _items.Remove(item);
        }
        SetDirty(true);
        return std::min(quantity, amount);
    }

    // From any pairs of item and quantity.
    template <class Pairs> void Assign(const Pairs& items) {
        Table table;
        for (const auto& [item, quantity] : items)
            if (!table.Add(item, quantity)) throw std::invalid_argument("An item comes twice");
        table.Version = _items.Version + 1;
        _items = std::move(table);
        SetDirty(true);
    }

    void Clear() {
        if (_items.Count() == 0) return;
        _items.Clear();
        SetDirty(true);
    }

    bool IsDirty() const { return _isDirty; }
    void SetDirty(bool dirty) {
        _isDirty = dirty;
        if (dirty) CollectionChangedEvent.Fire();
    }

private:
    Table _items;
    bool _isDirty = false;
};

} // namespace Player
