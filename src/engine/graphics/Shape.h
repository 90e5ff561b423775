#pragma once

#include "common/math/Color.h"
#include "common/math/Vector2.h"

#include <memory>
#include <vector>

namespace Engine {

class Texture;

struct Vertex {
    Common::Vector2 Position;
    Common::Vector2 Texture; // 0 to 1, y up
    Common::Color Tint;
};

// Flat four-cornered pieces that somebody made once and shows again and again: a panel, a bar, a line.
struct Shape {
    std::shared_ptr<const Engine::Texture> Texture; // none: plain colour
    std::vector<Vertex> Corners; // four a piece, in their order around it; a triangle repeats its last one

    void Add(const Vertex& first, const Vertex& second, const Vertex& third, const Vertex& fourth) {
        Corners.insert(Corners.end(), {first, second, third, fourth});
    }
    void Add(const Common::Rect& area, const Common::Color& tint, const Common::Rect& region = {0, 0, 1, 1}) {
        Add({{area.X, area.Y}, {region.X, region.Y}, tint}, {{area.Right(), area.Y}, {region.Right(), region.Y}, tint},
            {{area.Right(), area.Top()}, {region.Right(), region.Top()}, tint},
            {{area.X, area.Top()}, {region.X, region.Top()}, tint});
    }
};

} // namespace Engine
