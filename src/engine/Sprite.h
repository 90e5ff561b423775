#pragma once

#include "common/Vector2.h"

#include <memory>

namespace Engine {

// A picture on the graphics card. Its owner is whoever shows it; it repeats beyond its edges.
class Texture;

// A picture, or a region of one, as a thing of the world shows it: `Width` units wide, turning about its pivot.
struct Sprite {
    std::shared_ptr<const Engine::Texture> Texture;
    Common::Rect Region = {0, 0, 1, 1}; // of the texture, y up
    Common::Vector2 Pivot = {0.5f, 0.5f};
    Common::Vector2 Size = {1, 1}; // units at scale 1; pictures are one unit wide and keep their proportions

    explicit operator bool() const { return Texture != nullptr; }
};

} // namespace Engine
