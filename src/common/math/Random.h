#pragma once

#include <array>
#include <concepts>
#include <cstdint>
#include <functional>
#include <iterator>
#include <ranges>
#include <type_traits>
#include <utility>

namespace Common {

// The game's seeded random numbers. What grows from a seed (stars, fleets, loot, names) is part of every saved game, so
// neither the sequence nor the number of draws of any operation may ever change.
class Random {
public:
    explicit Random(std::int32_t seed);
    Random(); // another sequence each time

    int Next();                           // 0 to 2^31 - 2
    int Next(int maxValue);               // below maxValue
    int Next(int minValue, int maxValue); // from minValue to maxValue - 1
    double NextDouble();                  // [0, 1)

    float Next(float minValue, float maxValue); // in steps of a thousandth, never maxValue
    int Next2(int value);                       // 0 to value, mostly low
    int Next3(int value);                       // the same, even lower
    float NextFloat();                          // [0, 1], both included
    float NextFloatSigned();                    // [-1, 1]
    float NextFloatNormal();                    // [-1, 1], mostly near 0

    bool Percentage(int value);   // a chance of `value` in 100
    bool Percentage(float value); // a chance from 0 to 1

    // Both bounds included, in either order.
    int Range(int min, int max);
    int SquareRange(int min, int max); // mostly near the lower bound

private:
    std::array<std::int32_t, 56> _numbers{}; // the first is not used
    int _first = 0;
    int _second = 21;
};

namespace Detail {

// A visitor that returns false ends the picking.
template <class Visit, class Item> bool Visited(Visit& visit, Item&& item) {
    if constexpr (std::same_as<std::invoke_result_t<Visit&, Item>, bool>) {
        return std::invoke(visit, std::forward<Item>(item));
    } else {
        std::invoke(visit, std::forward<Item>(item));
        return true;
    }
}

} // namespace Detail

// Any element with the same chance; the type's default, and no draw, when there is none.
template <std::ranges::forward_range Items>
std::ranges::range_value_t<Items> RandomElement(const Items& items, Random& random) {
    const auto count = static_cast<int>(std::ranges::distance(items));
    if (count < 1) return {};
    return *std::ranges::next(std::ranges::begin(items), random.Next(count));
}

// The picks below hand over one element at a time and draw no further than needed, so `visit` may draw from the same
// generator in between. To keep a choice, or to make it before other draws, copy it first.

// `count` picks that may repeat, in the order of the items. With a `size` other than the number of items, the picks
// fall on the first `size` ones.
template <std::ranges::forward_range Items, class Visit>
void RandomElements(const Items& items, int count, int size, Random& random, Visit visit) {
    for (const auto& item : items) {
        if (count <= 0 || size <= 0) return;
        for (int trials = count; trials > 0; --trials) {
            if (random.Next(size) != 0) continue;
            if (!Detail::Visited(visit, item)) return;
            --count;
        }
        --size;
    }
}
template <std::ranges::forward_range Items, class Visit>
void RandomElements(const Items& items, int count, Random& random, Visit visit) {
    RandomElements(items, count, static_cast<int>(std::ranges::distance(items)), random, std::move(visit));
}

// Up to `count` different elements, in their order.
template <std::ranges::forward_range Items, class Visit>
void RandomUniqueElements(const Items& items, int count, int size, Random& random, Visit visit) {
    for (const auto& item : items) {
        if (count < 1 || size < 1) return;
        if (random.Next(size) < count) {
            --count;
            if (!Detail::Visited(visit, item)) return;
        }
        --size;
    }
}
template <std::ranges::forward_range Items, class Visit>
void RandomUniqueElements(const Items& items, int count, Random& random, Visit visit) {
    RandomUniqueElements(items, count, static_cast<int>(std::ranges::distance(items)), random, std::move(visit));
}

// Up to `count` different numbers from min to max, both included, in their order.
template <class Visit> void RandomUniqueNumbers(int min, int max, int count, Random& random, Visit visit) {
    if (min > max) return;
    auto size = static_cast<int>(static_cast<std::uint32_t>(max) - static_cast<std::uint32_t>(min) + 1);
    for (std::int64_t number = min; number <= max && count > 0; ++number, --size) {
        if (random.Next(size) >= count) continue;
        --count;
        if (!Detail::Visited(visit, static_cast<int>(number))) return;
    }
}

// Each element changes places with any other, also with one that has had its turn.
template <class List> List& Shuffle(List& list, Random& random) {
    const auto count = static_cast<int>(list.size());
    for (int i = 0; i < count; ++i) {
        const int other = random.Next(count);
        if (other != i) std::swap(list[i], list[other]);
    }
    return list;
}

} // namespace Common
