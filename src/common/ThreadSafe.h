#pragma once

#include <algorithm>
#include <atomic>

namespace Common {

// Changes to a number that several threads share. None is lost and none waits.
namespace ThreadSafe {

// `change` gets the value to work on, maybe several times, and says whether to store it.
template <class Change> bool ChangeValue(std::atomic<float>& target, Change change) {
    float current = target.load();
    while (true) {
        float changed = current;
        if (!change(changed)) return false;
        if (target.compare_exchange_weak(current, changed)) return true;
    }
}

inline void Add(std::atomic<float>& target, float value) {
    target.fetch_add(value);
}

// Returns by how much the value really changed.
inline float AddClamp(std::atomic<float>& target, float value, float min, float max) {
    float difference = 0;
    ChangeValue(target, [&](float& current) {
        const float changed = std::min(std::max(current + value, min), max);
        difference = changed - current;
        current = changed;
        return true;
    });
    return difference;
}

} // namespace ThreadSafe
} // namespace Common
