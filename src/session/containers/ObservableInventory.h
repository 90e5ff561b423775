#pragma once

#include "common/math/Wrap.h"
#include "session/containers/ObservableMap.h"

namespace Session {

// How many of each item the session holds. A handle like the other session containers.
template <class Item> class ObservableInventory : ObservableMap<Item, int> {
    using Map = ObservableMap<Item, int>;

public:
    using typename Map::const_iterator;
    using typename Map::iterator;
    using typename Map::value_type;

    explicit ObservableInventory(IDataChangedCallback* owner = nullptr) : Map(owner) {}

    // A view: the same items, but what is changed through it is told to its own owner only.
    ObservableInventory(const ObservableInventory& original, IDataChangedCallback* owner) : Map(original, owner) {}

    using Map::begin;
    using Map::Count;
    using Map::end;
    using Map::Keys;
    using Map::Values;

    int GetQuantity(const Item& item) const { return this->ValueOr(item); }
    int operator[](const Item& item) const { return GetQuantity(item); }

    void Add(const Item& item, int amount) {
        if (amount < 1) return;
        SetValue(item, Common::Wrap(std::int64_t(GetQuantity(item)) + amount));
    }

    // Takes up to `amount` and says how many there were.
    int Remove(const Item& item, int amount) {
        if (amount < 1) return 0;
        const int quantity = GetQuantity(item);
        if (quantity <= amount) return RemoveAll(item);
        SetValue(item, quantity - amount);
        return amount;
    }

    int RemoveAll(const Item& item) {
        const int quantity = GetQuantity(item);
        Map::Remove(item);
        return quantity;
    }

    // Takes any quantity, also 0: the item stays listed.
    void SetValue(const Item& item, int quantity) { Map::SetValue(item, quantity); }

    using Map::Clear;
    void Assign(const ObservableInventory& other) { Map::Assign(other); }

    bool Equals(const ObservableInventory& other) const { return Map::Equals(other); }
    bool operator==(const ObservableInventory& other) const { return Equals(other); }
};

} // namespace Session
