#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <ranges>
#include <utility>
#include <vector>

namespace Common {

// The element with the smallest key, the first of several; the type's default when there is none. `key` runs once for
// each element, so it may draw random numbers.
template <std::ranges::input_range Items, class Key>
std::ranges::range_value_t<Items> MinValue(const Items& items, Key key) {
    std::ranges::range_value_t<Items> best{};
    using KeyType = std::decay_t<decltype(key(*std::ranges::begin(items)))>;
    std::optional<KeyType> bestKey;
    for (const auto& item : items) {
        auto itemKey = key(item);
        if (bestKey && !(itemKey < *bestKey)) continue;
        best = item;
        bestKey = std::move(itemKey);
    }
    return best;
}

// The sum, or the limit in whose direction it leaves 32 bits.
template <class Values> int BoundedSum(const Values& values, int min, int max) {
    std::int64_t sum = 0;
    for (const int value : values) {
        sum += value;
        if (sum > INT32_MAX) return max;
        if (sum < INT32_MIN) return min;
    }
    return static_cast<int>(sum);
}

// Fills the gap with the last element. An index outside the list does nothing.
template <class Item> void QuickRemove(std::vector<Item>& list, int index) {
    if (index < 0 || index >= static_cast<int>(list.size())) return;
    if (index + 1 < static_cast<int>(list.size())) list[index] = std::move(list.back());
    list.pop_back();
}

// Grows the list with default values until it has the index.
template <class Item> void SetValue(std::vector<Item>& list, Item value, int index) {
    if (index >= static_cast<int>(list.size())) list.resize(index + 1);
    list.at(index) = std::move(value);
}

template <class Item> std::vector<Item> IfEmptyThen(std::vector<Item> items, std::vector<Item> other) {
    return std::move(items.empty() ? other : items);
}

template <class Pointer> std::vector<Pointer> NotNull(std::vector<Pointer> items) {
    std::erase(items, nullptr);
    return items;
}

// The second, the fourth and so on.
template <class Item> std::vector<Item> OddElements(const std::vector<Item>& items) {
    std::vector<Item> odd;
    for (std::size_t i = 1; i < items.size(); i += 2) odd.push_back(items[i]);
    return odd;
}

// The items over and over, until there are enough of them.
template <class Item> std::vector<Item> Repeat(const std::vector<Item>& items, int requiredElements) {
    std::vector<Item> repeated;
    if (items.empty()) return repeated;
    for (int i = 0; i < requiredElements; ++i) repeated.push_back(items[i % items.size()]);
    return repeated;
}

template <class Map, class Merge>
void AddOrUpdate(Map& map, const typename Map::key_type& key, typename Map::mapped_type value, Merge merge) {
    const auto [place, added] = map.try_emplace(key, value);
    if (!added) place->second = merge(place->second, value);
}

template <class Item> void AddIfNotExists(std::vector<Item>& items, const Item& item) {
    if (std::ranges::find(items, item) == items.end()) items.push_back(item);
}

} // namespace Common
