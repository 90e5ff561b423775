#pragma once

#include "combat/views/drawing/Materials.h"
#include "combat/views/kinds/BaseColor.h"
#include "combat/views/View.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <numbers>

namespace Combat {

// A ring of light around a body, such as the outline of a shield.
class CircleView final : public View {
public:
    explicit CircleView(std::shared_ptr<const Engine::Shape> ring) : _ring(std::move(ring)) {}

    // As many segments as keep the picture's aspect, always an even number. Nothing fits a ring without a size.
    static int Segments(float radius, float thickness, float aspect) {
        constexpr float MostSegments = 1024;
        const float count = std::floor(radius * 2 * std::numbers::pi_v<float> / (thickness * aspect));
        if (!std::isfinite(count) || count <= 0) return 0;
        return (static_cast<int>(std::min(count, MostSegments)) + 1) / 2 * 2;
    }

    void Draw(Engine::Canvas& canvas, const Body& body) const override {
        constexpr float AlphaScale = 2; // A shield rests at less than a third of its colour.
        if (Color.A > 0)
            canvas.Draw(*_ring, PlaceOf(body), {Faded(Color, AlphaScale), Depth::Shields, &Materials::Glow()});
    }

private:
    std::shared_ptr<const Engine::Shape> _ring;
};

} // namespace Combat
