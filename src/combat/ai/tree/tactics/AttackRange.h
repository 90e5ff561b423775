#pragma once

#include <algorithm>

namespace Combat::BehaviorTree {

// The shortest and the longest range among some weapons. Both are 0 without any.
struct AttackRange {
    float Min = 0;
    float Max = 0;

    // A weapon without range resets the minimum, and the next one replaces it.
    void Add(float range) {
        Max = std::max(Max, range);
        if (range < Min || Min <= 0) Min = range;
    }

    float Lerp(float share) const { return Min + (Max - Min) * std::clamp(share, 0.0f, 1.0f); }
};

} // namespace Combat::BehaviorTree
