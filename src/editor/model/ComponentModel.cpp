#include "editor/model/ComponentModel.h"

namespace ShipEditor {

std::vector<Cell> FilledCells(const GameDatabase::Component& component, Cell corner) {
    const auto& shape = component.Layout;
    std::vector<Cell> cells;
    for (int y = 0; y < shape.Size(); ++y)
        for (int x = 0; x < shape.Size(); ++x)
            if (shape(x, y) != GameDatabase::Layout::EmptyCell) cells.push_back(corner + Cell{x, y});
    return cells;
}

} // namespace ShipEditor
