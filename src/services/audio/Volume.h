#pragma once

#include <algorithm>
#include <cmath>

namespace Services {

// The gain that a volume from 0 to 1 stands for. To the ear each tenth of a slider is the same step, of 2.4 dB. The
// lowest tenth fades to silence.
inline float GainOf(float volume) {
    constexpr float Range = 24; // dB
    const float evenly = std::pow(10.0f, (std::min(volume, 1.0f) - 1) * Range / 20);
    return evenly * std::clamp(volume * 10, 0.0f, 1.0f);
}

} // namespace Services
