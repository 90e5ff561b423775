#pragma once

#include "editor/model/ComponentModel.h"
#include "engine/graphics/Canvas.h"

#include <span>

namespace Services {
class ResourceLocator;
}

namespace ShipEditor {

// The box around some cells, in the coordinates of a `CellPainter`.
Common::Rect BoundsOf(std::span<const Cell> cells);
Common::Vector2 MiddleOf(const GameDatabase::Component& component); // of its cells, from the corner of its grid

// Turns a point and a size in a drawing of cells into a placement on the canvas.
Engine::Placement PlaceWithin(const Engine::Placement& cells, Common::Vector2 point, float size = 1);

// A component's picture, centred on the cells that the component fills.
class ComponentIcon {
public:
    ComponentIcon() = default;
    ComponentIcon(const GameDatabase::Component& component, Cell position, Services::ResourceLocator& resources);

    void Draw(Engine::Canvas& canvas, const Engine::Placement& cells, float depth) const;

private:
    Engine::Sprite _sprite;
    Common::Color _color;
    Common::Vector2 _center;
    float _size = 0;
};

} // namespace ShipEditor
