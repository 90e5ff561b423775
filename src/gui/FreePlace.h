#pragma once

#include "common/math/Geometry.h"

namespace Gui {

// For marks at an edge that point somewhere: the place in this direction or, if that is taken, the next free one to
// either side. Where none is free, it is the first one all the same.
template <class Place, class IsFree>
Common::Vector2 FindFreePlace(Common::Vector2 direction, const Place& place, const IsFree& isFree) {
    constexpr int Tries = 60;
    constexpr float Step = 3; // degrees
    const float angle = Common::RotationHelpers::Angle(direction);
    for (int i = 0; i < Tries; ++i) {
        const int steps = i % 2 == 0 ? i / 2 : -(i + 1) / 2;
        const auto found = place(Common::RotationHelpers::Direction(angle + Step * static_cast<float>(steps)));
        if (isFree(found)) return found;
    }
    return place(direction);
}

} // namespace Gui
