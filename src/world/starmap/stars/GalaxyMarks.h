#pragma once

#include "engine/graphics/Mesh.h"
#include "world/starmap/camera/MapView.h"

#include <memory>
#include <optional>
#include <vector>

namespace Galaxy {

// The names and icons of the galaxy view. None of them moves, so the letters of all names are joined into a few meshes
// that stay on the GPU. The ones that come first keep closest to their stars, and each of the others stands at the
// nearest place where it covers none of them, nor the ship, nor the line of its range.
class GalaxyMarks {
public:
    // A picture or a line of text. Places count from the middle of the mark, in screen units, as all sizes do.
    struct Piece {
        Engine::Sprite Icon;
        std::shared_ptr<const Engine::TextBlock> Text;
        Common::Vector2 Place;
        float Size = 1; // of an icon
        Common::Color Tint;
    };
    struct Mark {
        int StarId;
        Common::Vector2 Star; // in world units
        Common::Vector2 Size;
        std::vector<Piece> Pieces;
        float Reach = 90;                           // how far from its star it may stand
        bool IsNeeded = false;                      // It is shown even where there is no room for it.
        std::optional<Common::Vector2> Offset = {}; // from its star, when it has a place
    };
    // The mother ship and its range, in world units.
    struct Ship {
        Common::Vector2 Position;
        float Radius;
        float Range;
    };

    void Clear() { _marks.clear(); }
    void Add(Mark mark) { _marks.push_back(std::move(mark)); }
    const std::vector<Mark>& Marks() const { return _marks; }
    void Place(float unitsPerScreenUnit, const Ship& ship);

    // Names keep their size on the screen, so their meshes are built again whenever the zoom has changed.
    void Prepare(const MapView& view);
    std::optional<int> Pick(Common::Vector2 point, const MapView& view) const;   // the star of the mark there
    void Draw(Engine::Canvas& canvas, const MapView& view, float opacity) const; // in screen units

private:
    struct Letters {
        Engine::Mesh Mesh;
        Common::Color Tint;
    };

    std::vector<Mark> _marks;
    std::vector<Letters> _letters;
    Common::Vector2 _origin; // of the meshes, in the world
    Common::Vector2 _scales; // for which they were built: world units and pixels for each screen unit
};

// Joins a shape's pieces to a mesh, which has one colour for all of them.
void AddToMesh(const Engine::Shape& shape, Common::Vector2 offset, std::vector<Engine::Mesh::Vertex>& vertices,
               std::vector<std::uint32_t>& triangles);

// An icon alone.
GalaxyMarks::Mark IconMark(int starId, Common::Vector2 star, const Engine::Sprite& icon, float size,
                           Common::Color tint);

} // namespace Galaxy
