#pragma once

#include <algorithm>
#include <vector>

namespace Quests {

inline constexpr float SmallestWeight = 0.0001f; // Less than this counts as nothing.

template <class Choices> float TotalWeight(const Choices& choices) {
    float total = 0;
    for (const auto& choice : choices) total += choice.Weight;
    return total;
}

// The choice that a draw from 0 to 1 falls on. Weights that add up to less than 1 leave a chance for none.
template <class T> const T* ChooseByWeight(const std::vector<T>& choices, float draw) {
    float rest = draw * std::max(TotalWeight(choices), 1.0f);
    for (const auto& choice : choices) {
        rest -= choice.Weight;
        if (rest <= SmallestWeight) return &choice;
    }
    return nullptr;
}

} // namespace Quests
