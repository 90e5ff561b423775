#pragma once

#include "common/math/Vector2.h"
#include "common/math/Vector3.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace Engine {

class Texture;

// A body of triangles that turns in space: an asteroid, a planet, a ring.
//
// x points right, y up and z away from the viewer; the front of a triangle is the side that shows its corners
// clockwise. The back of a body with depth is not drawn. Copies share the triangles.
class Mesh {
public:
    struct Vertex {
        Common::Vector3 Position;
        Common::Vector3 Normal = {0, 0, -1};
        Common::Vector2 Texture; // 0 to 1, y up
    };

    Mesh() = default;
    Mesh(std::vector<Vertex> vertices, std::vector<std::uint32_t> triangles);

    const std::vector<Vertex>& Vertices() const { return _shape->Vertices; }
    const std::vector<std::uint32_t>& Triangles() const { return _shape->Triangles; } // three vertices each

    std::shared_ptr<const Engine::Texture> Texture; // none: white

private:
    friend class Renderer;
    struct Handle; // what the graphics card holds
    struct Shape {
        std::vector<Vertex> Vertices;
        std::vector<std::uint32_t> Triangles;
        float Radius = 0;
        bool IsFlat = true;
        mutable std::shared_ptr<Handle> OnCard;
    };
    std::shared_ptr<const Shape> _shape = std::make_shared<Shape>();
};

} // namespace Engine
