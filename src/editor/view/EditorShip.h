#pragma once

#include "editor/view/LayoutView.h"

namespace ShipEditor {

// The edited ship in the world: its hull in the middle, and a satellite to either side.
class EditorShip {
public:
    Engine::Placement Placement; // its size is that of one cell

    LayoutView& operator[](ShipElementType element) { return _elements[element]; }

    // The box around all cells. It counts in cells from the hull's centre and ignores the placement.
    Common::Rect Bounds() const;

    // The cell at the point, or else the one under the upper left corner of a component's grid whose middle is there.
    Cell WorldToCell(Common::Vector2 point, ShipElementType element,
                     const GameDatabase::Component* component = nullptr) const;
    Common::Vector2 CellToWorld(Cell cell, ShipElementType element) const; // its centre

    void ShowSelection(Common::Vector2 point, const GameDatabase::Component* component);
    void Draw(Engine::Canvas& canvas) const;

private:
    Common::Vector2 Origin(ShipElementType element) const; // where the corner of its cell (0, 0) lies

    ShipElementContainer<LayoutView> _elements;
};

} // namespace ShipEditor
