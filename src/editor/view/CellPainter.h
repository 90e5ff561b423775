#pragma once

#include "editor/model/ComponentModel.h"
#include "engine/graphics/Shape.h"

#include <functional>
#include <span>

namespace ShipEditor {

Common::Color GetCellColor(GameDatabase::CellType type);

// Adds cells to a shape. A cell is one unit wide, and its upper left corner lies at (X, -Y).
class CellPainter {
public:
    // Lines keep their width on the screen, so the painter has to know how large a cell will be there.
    CellPainter(Engine::Shape& shape, float screenUnitsPerCell);

    static Common::Vector2 Center(Cell cell);

    // A free cell. Each kind has a mark of its own besides its colour; it is left out where letters will stand.
    void AddCell(Cell cell, GameDatabase::CellType type, bool hasMark = true);
    // Cells that belong together, as one plate with a line around it.
    void AddPlate(std::span<const Cell> cells, Common::Color fill, const std::function<Common::Color(Cell)>& line);
    void AddPlate(Cell cell, Common::Color fill, Common::Color line);
    void AddCross(Cell cell, Common::Color color);
    void AddCornerTag(Cell cell, Common::Color color);

private:
    void AddMark(Cell cell, GameDatabase::CellType type);
    void AddLine(Common::Vector2 from, Common::Vector2 to, Common::Color color);
    void AddTriangle(Common::Vector2 first, Common::Vector2 second, Common::Vector2 third, Common::Color color);

    Engine::Shape& _shape;
    float _lineWidth; // in cells
};

} // namespace ShipEditor
