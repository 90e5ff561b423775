#pragma once

#include "engine/graphics/Canvas.h"

namespace Galaxy {

// Where a star system lies on the map. Everything in a system is measured in small units of its own, from its star.
struct SystemFrame {
    static constexpr float Scale = 0.12f; // world units for each unit of the system

    Common::Vector2 Origin;
    float Opacity = 0;

    Common::Vector2 ToWorld(Common::Vector2 point) const { return Origin + point * Scale; }
    Common::Vector2 ToLocal(Common::Vector2 point) const { return (point - Origin) / Scale; }
    Engine::Placement Place(Common::Vector2 point, float rotation, float size) const {
        return {ToWorld(point), rotation, size * Scale};
    }
    Common::Color Faded(Common::Color color = {}) const { return color.WithAlpha(color.A * Opacity); }
};

} // namespace Galaxy
