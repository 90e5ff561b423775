#pragma once

#include <algorithm>

namespace Galaxy {

// Moves an opacity toward 1 or 0. Whatever comes and goes on the map does so at this pace.
inline void Fade(float& opacity, bool isShown, float elapsedTime) {
    constexpr float fadeTime = 0.25f;
    opacity = std::clamp(opacity + (isShown ? elapsedTime : -elapsedTime) / fadeTime, 0.0f, 1.0f);
}

} // namespace Galaxy
