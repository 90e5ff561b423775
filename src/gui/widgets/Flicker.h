#pragma once

#include "common/math/Color.h"

#include <cmath>
#include <numbers>

namespace Gui {

// Makes a sprite fade out and in again. One cycle takes two seconds at frequency 1.
struct Flicker {
    float AlphaMultiplier = 1;
    float Frequency = 1;
    float MinValue = 0; // The share of the opacity that is left at the darkest moment.

    Common::Color Apply(Common::Color color, double unscaledTime) const {
        const float wave = 0.5f * (static_cast<float>(std::sin(std::numbers::pi * Frequency * unscaledTime)) + 1);
        color.A *= std::lerp(MinValue, 1.0f, wave) * AlphaMultiplier;
        return color;
    }
};

} // namespace Gui
