#include "world/starmap/Ring.h"

#include "engine/graphics/Primitives.h"
#include "world/starmap/MapUnits.h"

namespace Galaxy {

constexpr int RingSegments = 128;

Ring::Ring(const Engine::Sprite& picture, float radius, float thickness)
    : _outerRadius(radius + thickness / 2),
      _mesh(Engine::Primitives::CreateCircle(_outerRadius, thickness, RingSegments, picture.Size.Y)) {
    _mesh.Texture = picture.Texture;
}

void Ring::Draw(Engine::Canvas& canvas, Common::Vector2 center, float scale, float rotation, Common::Color tint) const {
    canvas.Draw(_mesh, {center, {0, 0, rotation}, _outerRadius * scale}, {.Tint = tint, .Z = MapDepth::Rings});
}

} // namespace Galaxy
