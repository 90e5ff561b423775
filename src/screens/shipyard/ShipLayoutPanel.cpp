#include "screens/shipyard/ShipLayoutPanel.h"

#include "editor/view/CellPainter.h"

#include <algorithm>
#include <cmath>

using Common::Color;
using Common::Vector2;
using Constructor::CellType;
using Constructor::ShipLayout;
using ShipEditor::Cell;
using ShipEditor::CellPainter;

namespace Screens {

namespace {

constexpr float SmallestCellOnScreen = 40; // Lines are wide enough to show when a large hull is zoomed out.
constexpr Color HullTint{0.75f, 0.78f, 0.85f};
constexpr Color CellShade = Color::FromRgb(0x040A14).WithAlpha(0.3f); // keeps a bright hull from tinting its cells
constexpr Color Clear{0, 0, 0, 0};
constexpr Color FreeLine{0.75f, 0.85f, 1, 0.22f};
constexpr Color FreePlus{0.75f, 0.85f, 1, 0.5f};

// In cells
constexpr float PlusLength = 0.24f, PlusWidth = 0.04f;
constexpr float DashWidth = 0.03f, DashLength = 0.13f;
constexpr int Dashes = 4; // on each side

void AddPlus(Engine::Shape& shape, Vector2 center, Color color) {
    shape.Add({center.X - PlusLength / 2, center.Y - PlusWidth / 2, PlusLength, PlusWidth}, color);
    shape.Add({center.X - PlusWidth / 2, center.Y - PlusLength / 2, PlusWidth, PlusLength}, color);
}

void AddFreePlace(Engine::Shape& shape, Vector2 center) {
    constexpr float side = 0.45f;
    for (int i = 0; i < Dashes; ++i) {
        const float start = -side + (2 * side - DashLength) * float(i) / (Dashes - 1);
        for (const float edge : {-side, side - DashWidth}) {
            shape.Add({center.X + start, center.Y + edge, DashLength, DashWidth}, FreeLine);
            shape.Add({center.X + edge, center.Y + start, DashWidth, DashLength}, FreeLine);
        }
    }
    AddPlus(shape, center, FreePlus);
}

} // namespace

void ShipLayoutPanel::Show(const ShipLayout& layout, Engine::Sprite picture) {
    _layout = layout;
    _hull = std::move(picture);
    _selection.reset();

    const auto& rect = layout.Rect();
    Cell first{rect.XMax, rect.YMax}, last{rect.XMin, rect.YMin};
    for (int i = 0; i < rect.Square(); ++i) {
        const int x = rect.X(i), y = rect.Y(i);
        if (layout(x, y) == CellType::Empty) continue;
        first = {std::min(first.X, x), std::min(first.Y, y)};
        last = {std::max(last.X, x), std::max(last.Y, y)};
    }
    _middle = (CellPainter::Center(first) + CellPainter::Center(last)) / 2;
    SetWidth(CellSize * float(std::abs(last.X - first.X) + 1));
    SetHeight(CellSize * float(std::abs(last.Y - first.Y) + 1));
    NeedPaint();
}

void ShipLayoutPanel::SetSelectionType(CellType type) {
    if (Changes(_selectionType, type)) NeedPaint();
}

void ShipLayoutPanel::Reset() {
    _layout.reset();
    _selection.reset();
    NeedPaint();
}

Vector2 ShipLayoutPanel::CenterOf(Cell cell) const {
    return FromCells(CellPainter::Center(cell));
}

void ShipLayoutPanel::Paint(std::vector<Engine::Shape>& picture) {
    if (!_layout) return;
    const auto size = float(_layout->Size());
    if (_hull)
        picture.emplace_back(Engine::Shape{_hull.Texture, {}}).Add({0, -size, size, size}, HullTint, _hull.Region);

    auto& cells = picture.emplace_back();
    CellPainter painter(cells, SmallestCellOnScreen);
    const auto& rect = _layout->Rect();
    for (int i = 0; i < rect.Square(); ++i) {
        const Cell cell{rect.X(i), rect.Y(i)};
        const auto type = (*_layout)(cell.X, cell.Y);
        if (type == CellType::Empty) continue;
        if (IsFree(cell)) {
            if (cell != _selection) AddFreePlace(cells, CellPainter::Center(cell));
            continue;
        }
        painter.AddPlate(cell, CellShade, Clear);
        painter.AddCell(cell, type == ShipLayout::CustomWeapon ? CellType::Weapon : type);
    }
    if (_selection) {
        painter.AddPlate(*_selection, ShipEditor::GetCellColor(_selectionType).WithAlpha(0.75f), {});
        AddPlus(cells, CellPainter::Center(*_selection), {});
    }
    for (auto& shape : picture)
        for (auto& corner : shape.Corners) corner.Position = FromCells(corner.Position);
}

void ShipLayoutPanel::PointerClick(Engine::PointerEvent& event) {
    const auto cell = CellAt(event.Position);
    if (!IsFree(cell)) return;
    _selection = cell;
    NeedPaint();
    Play("click");
    OnSelected();
}

Cell ShipLayoutPanel::CellAt(Vector2 screenPoint) const {
    const auto point = ToLocal(screenPoint) / CellSize + _middle;
    return {int(std::nearbyint(point.X - 0.5f)), int(std::nearbyint(-point.Y - 0.5f))};
}

bool ShipLayoutPanel::IsFree(Cell cell) const {
    return _layout && (*_layout)(cell.X, cell.Y) == ShipLayout::Customizable;
}

Vector2 ShipLayoutPanel::FromCells(Vector2 point) const {
    return (point - _middle) * CellSize;
}

} // namespace Screens
