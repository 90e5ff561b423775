#include "editor/view/ComponentShape.h"

#include "editor/view/CellPainter.h"
#include "editor/view/ComponentIcon.h"

#include <algorithm>

namespace ShipEditor {

namespace {

constexpr float LargestCell = 36;

} // namespace

void ComponentShape::Set(const GameDatabase::Component& component) {
    _cells = FilledCells(component);
    _type = component.CellType;
    NeedPaint();
}

void ComponentShape::Paint(std::vector<Engine::Shape>& picture) {
    if (_cells.empty()) return;
    const auto bounds = BoundsOf(_cells);
    const float size = std::min({LargestCell, Width() / bounds.Width, Height() / bounds.Height});

    auto& shape = picture.emplace_back();
    CellPainter painter(shape, size);
    for (const Cell cell : _cells) painter.AddCell(cell, _type);
    for (auto& corner : shape.Corners) corner.Position = Area().Center() + (corner.Position - bounds.Center()) * size;
}

} // namespace ShipEditor
