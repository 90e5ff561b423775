#pragma once

#include "engine/graphics/Canvas.h"
#include "engine/graphics/Mesh.h"

namespace Galaxy {

// A circular band around which a picture repeats: an orbit, an asteroid belt, the mother ship's range.
class Ring {
public:
    Ring(const Engine::Sprite& picture, float radius, float thickness); // The band is centred on the radius.

    void Draw(Engine::Canvas& canvas, Common::Vector2 center, float scale, float rotation, Common::Color tint) const;

private:
    float _outerRadius;
    Engine::Mesh _mesh;
};

} // namespace Galaxy
