#pragma once

#include "common/math/Vector2.h"
#include "engine/graphics/Texture.h"

#include <memory>

namespace Engine {

// A picture, or a region of one, as a thing of the world shows it: one unit wide, turning about its pivot.
struct Sprite {
    std::shared_ptr<const Engine::Texture> Texture;
    Common::Rect Region = {0, 0, 1, 1};   // of the texture, y up
    Common::Vector2 Pivot = {0.5f, 0.5f}; // of the region
    Common::Vector2 Size = {1, 1};        // in units

    Sprite() = default;
    // Keeps the proportions of the picture.
    explicit Sprite(std::shared_ptr<const Engine::Texture> texture, const Common::Rect& region = {0, 0, 1, 1},
                    Common::Vector2 pivot = {0.5f, 0.5f})
        : Texture(std::move(texture)),
          Region(region),
          Pivot(pivot) {
        if (Texture && Region.Width != 0)
            Size.Y = Region.Height * float(Texture->Height()) / (Region.Width * float(Texture->Width()));
    }

    explicit operator bool() const { return Texture != nullptr; }
};

} // namespace Engine
