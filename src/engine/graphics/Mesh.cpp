#include "engine/graphics/Mesh.h"

#include <algorithm>

namespace Engine {

Mesh::Mesh(std::vector<Vertex> vertices, std::vector<std::uint32_t> triangles) {
    Shape shape;
    for (const auto& vertex : vertices) {
        shape.Radius = std::max(shape.Radius, vertex.Position.Length());
        shape.IsFlat = shape.IsFlat && vertex.Position.Z == 0;
    }
    shape.Vertices = std::move(vertices);
    shape.Triangles = std::move(triangles);
    _shape = std::make_shared<const Shape>(std::move(shape));
}

} // namespace Engine
