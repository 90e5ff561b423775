#pragma once

#include <algorithm>
#include <functional>
#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

namespace Common {

// A set of items, and a fixed number of slots into which they can be put.
template <class T> class SelectableItemsCollection {
public:
    explicit SelectableItemsCollection(std::size_t slots) : _selected(slots) {}

    const std::vector<T>& Items() const { return _items; }
    void Add(const T& item) {
        if (!Contains(item)) _items.push_back(item);
    }

    const std::optional<T>& operator[](std::size_t slot) const { return _selected.at(slot); }
    void Select(std::size_t slot, const T& item) {
        if (!Contains(item)) throw std::invalid_argument("The item is not in the collection");
        _selected.at(slot) = item;
    }

    // For each group of equal items, its first item and how many of the group are in no slot.
    template <class Equal = std::equal_to<>> std::vector<std::pair<T, int>> Group(Equal equal = {}) const {
        std::vector<std::pair<T, int>> groups;
        const auto countOf = [&](const T& item) -> int& {
            for (auto& group : groups)
                if (equal(group.first, item)) return group.second;
            return groups.emplace_back(item, 0).second;
        };
        for (const auto& item : _items) ++countOf(item);
        for (const auto& item : _selected)
            if (item) --countOf(*item);
        return groups;
    }

private:
    bool Contains(const T& item) const { return std::ranges::find(_items, item) != _items.end(); }

    std::vector<T> _items;
    std::vector<std::optional<T>> _selected;
};

} // namespace Common
