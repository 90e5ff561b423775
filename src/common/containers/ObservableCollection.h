/*
 * Wraps a vector and reports its changes through events. A change is made in the list first, then
 * the version is raised, which ends walks in progress, and then the events fire on the caller's
 * thread. Handlers therefore already find the new content. Changes of single items pass through
 * Added and Removed, while Clear and Assign report the whole collection once.
 */
#pragma once

#include "common/containers/Walk.h"
#include "common/Signal.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace Common {

// An ordered list that tells its listeners what comes and goes, such as the components of a ship. Others read it and
// listen to it through const.
template <class Item> class ObservableCollection {
public:
    using const_iterator = Walk<WalkedList<Item>>;
    using iterator = const_iterator;
    using value_type = Item;

    Event<> DataChangedEvent; // after each of the others
    Event<const Item&> ItemAddedEvent;
    Event<const Item&> ItemRemovedEvent;
    Event<> EntireCollectionChangedEvent;

    ObservableCollection() = default;
    explicit ObservableCollection(std::vector<Item> items) { _list.Items = std::move(items); }

    int Count() const { return static_cast<int>(_list.Items.size()); }
    // An index outside the list, negative ones included, throws std::out_of_range.
    const Item& operator[](int index) const { return _list.Items.at(index); }
    // Finds the first of several equal items, so Remove takes away just that one.
    int IndexOf(const Item& item) const {
        const auto found = std::ranges::find(_list.Items, item);
        return found == _list.Items.end() ? -1 : static_cast<int>(found - _list.Items.begin());
    }
    bool Contains(const Item& item) const { return IndexOf(item) >= 0; }

    const_iterator begin() const { return const_iterator(_list); }
    // A default walk stands at EndOfWalk, and walks are compared by position alone, so it equals
    // any finished one.
    const_iterator end() const { return {}; }

    void Add(Item item) { Insert(Count(), std::move(item)); }
    void Insert(int index, Item item) {
        if (index < 0 || index > Count()) throw std::out_of_range("No place for an item there");
        // Inserts a copy and reports the local item: a reference into the vector could dangle once
        // a handler changes the list.
        _list.Items.insert(_list.Items.begin() + index, item);
        Added(item);
    }

    bool Remove(const Item& item) {
        const int index = IndexOf(item);
        if (index < 0) return false;
        RemoveAt(index);
        return true;
    }
    void RemoveAt(int index) {
        // Taken out before the erase, so that handlers can still be given the item.
        const auto removed = std::move(_list.Items.at(index));
        _list.Items.erase(_list.Items.begin() + index);
        Removed(removed);
    }

    // The old item goes, the new one comes, even if they are equal.
    void SetValue(int index, Item item) {
        // Both events follow the exchange, so a handler of the removal already sees the new item
        // at the index. DataChangedEvent fires twice.
        const auto removed = std::exchange(_list.Items.at(index), item);
        Removed(removed);
        Added(item);
    }

    void Clear() { Assign(std::vector<Item>()); }
    void Assign(std::vector<Item> items) {
        _list.Items = std::move(items);
        ++_list.Version;
        EntireCollectionChangedEvent.Fire();
        DataChangedEvent.Fire();
    }

private:
    void Added(const Item& item) {
        ++_list.Version;
        ItemAddedEvent.Fire(item);
        DataChangedEvent.Fire();
    }
    void Removed(const Item& item) {
        ++_list.Version;
        ItemRemovedEvent.Fire(item);
        DataChangedEvent.Fire();
    }

    WalkedList<Item> _list;
};

} // namespace Common
