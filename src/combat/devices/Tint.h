#pragma once

#include "combat/ships/Features.h"

#include <algorithm>

namespace Combat {

// The colour that fades onto a ship while one of its devices works.
class Tint {
public:
    explicit Tint(Common::Color activeColor) : _activeColor(activeColor) {}

    void Update(bool isActive, float elapsedTime) {
        constexpr float FadeSpeed = 5;
        _color = Mix(_color, isActive ? _activeColor : Common::Color{}, std::min(FadeSpeed * elapsedTime, 1.0f));
    }

    void Apply(FeaturesData& data) const { data.Color = data.Color * _color; }

private:
    Common::Color _activeColor;
    Common::Color _color;
};

} // namespace Combat
