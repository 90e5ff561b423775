#pragma once

#include <algorithm>
#include <cfloat>
#include <cmath>

namespace Common {

// Whether two numbers differ by no more than their last digits. Near zero this is practically exact.
inline bool ApproximatelyEqual(float first, float second) {
    const float magnitude = std::max(std::abs(first), std::abs(second));
    return std::abs(second - first) < std::max(0.000001f * magnitude, FLT_MIN * 8);
}

} // namespace Common
