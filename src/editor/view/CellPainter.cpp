#include "editor/view/CellPainter.h"

#include "common/math/Geometry.h"

#include <algorithm>

using Common::Color;
using Common::Vector2;
using GameDatabase::CellType;

namespace ShipEditor {

namespace {

constexpr Color OuterColor = Color::FromRgb(0x5A96FF);
constexpr Color InnerColor = Color::FromRgb(0x4FE08C);
constexpr Color WeaponColor = Color::FromRgb(0xFF6054);
constexpr Color EngineColor = Color::FromRgb(0xFFD04A);
constexpr Color AnyCellColor = Color::FromRgb(0xC8D4E0);

constexpr float FillOpacity = 0.3f;
constexpr float LineWidthOnScreen = 1.5f;
constexpr float Inset = 0.045f; // half the gap between two plates, in cells
constexpr float Edge = 0.5f - Inset;

Vector2 Direction(Cell step) {
    return {float(step.X), float(-step.Y)};
}

} // namespace

Color GetCellColor(CellType type) {
    switch (type) {
    case CellType::Outer: return OuterColor;
    case CellType::Inner: return InnerColor;
    case CellType::InnerOuter: return Mix(InnerColor, OuterColor, 0.5f);
    case CellType::Weapon: return WeaponColor;
    case CellType::Engine: return EngineColor;
    default: return AnyCellColor;
    }
}

CellPainter::CellPainter(Engine::Shape& shape, float screenUnitsPerCell)
    : _shape(shape),
      _lineWidth(LineWidthOnScreen / std::max(screenUnitsPerCell, 1.f)) {}

Vector2 CellPainter::Center(Cell cell) {
    return Direction(cell) + Vector2{0.5f, -0.5f};
}

void CellPainter::AddCell(Cell cell, CellType type, bool hasMark) {
    const auto color = GetCellColor(type);
    const bool isSplit = type == CellType::InnerOuter;
    if (isSplit) {
        const auto center = Center(cell);
        const auto lowerLeft = center - Vector2{Edge, Edge}, upperRight = center + Vector2{Edge, Edge};
        AddTriangle(lowerLeft, center + Vector2{-Edge, Edge}, upperRight, OuterColor.WithAlpha(FillOpacity));
        AddTriangle(lowerLeft, center + Vector2{Edge, -Edge}, upperRight, InnerColor.WithAlpha(FillOpacity));
    }
    AddPlate(cell, color.WithAlpha(isSplit ? 0 : FillOpacity), color.WithAlpha(0.8f));
    if (hasMark) AddMark(cell, type);
}

// Outer cells are plain. Inner ones have a diamond, mixed ones a diagonal, weapon cells a sight, engine cells chevrons.
void CellPainter::AddMark(Cell cell, CellType type) {
    const auto color = Mix(GetCellColor(type), {}, 0.3f).WithAlpha(0.75f);
    const auto line = [&, center = Center(cell)](Vector2 from, Vector2 to) {
        AddLine(center + from, center + to, color);
    };

    if (type == CellType::InnerOuter) line({-Edge, -Edge}, {Edge, Edge});
    for (const Vector2 arm : {Vector2{1, 0}, Vector2{0, 1}, Vector2{-1, 0}, Vector2{0, -1}}) {
        if (type == CellType::Inner) line(arm * 0.17f, Vector2{-arm.Y, arm.X} * 0.17f);
        if (type == CellType::Weapon) line(arm * 0.08f, arm * 0.27f);
    }
    if (type != CellType::Engine) return;
    for (const float tip : {-0.18f, 0.02f})
        for (const float side : {-0.18f, 0.18f}) line({tip, 0}, {tip + 0.16f, side});
}

void CellPainter::AddPlate(std::span<const Cell> cells, Color fill, const std::function<Color(Cell)>& line) {
    const auto has = [&](Cell cell) { return std::ranges::find(cells, cell) != cells.end(); };
    const auto reach = [&](Cell cell, Cell step) { return has(cell + step) ? 0.5f : Edge; };

    for (const Cell cell : cells) {
        const auto center = Center(cell);
        const float left = reach(cell, {-1, 0}), below = reach(cell, {0, 1});
        _shape.Add({center.X - left, center.Y - below, left + reach(cell, {1, 0}), below + reach(cell, {0, -1})}, fill);
    }
    for (const Cell cell : cells) {
        for (const Cell side : {Cell{1, 0}, Cell{0, 1}, Cell{-1, 0}, Cell{0, -1}}) {
            if (has(cell + side)) continue;
            // At an inner corner the line runs on until it meets that of the next cell.
            const auto end = [&](Cell along) {
                const float length = has(cell + along) && has(cell + along + side) ? 0.5f + Inset : reach(cell, along);
                return Center(cell) + Direction(side) * Edge + Direction(along) * length;
            };
            AddLine(end({side.Y, side.X}), end({-side.Y, -side.X}), line(cell));
        }
    }
}

void CellPainter::AddPlate(Cell cell, Color fill, Color line) {
    AddPlate({&cell, 1}, fill, [line](Cell) { return line; });
}

void CellPainter::AddCross(Cell cell, Color color) {
    for (const Vector2 arm : {Vector2{Edge, Edge}, Vector2{Edge, -Edge}})
        AddLine(Center(cell) - arm, Center(cell) + arm, color);
}

void CellPainter::AddCornerTag(Cell cell, Color color) {
    constexpr float size = 0.22f;
    const auto corner = Center(cell) + Vector2{Edge, -Edge};
    AddTriangle(corner, corner + Vector2{0, size}, corner - Vector2{size, 0}, color);
}

// The line fades to both sides, which keeps it even at every zoom without multisampling.
void CellPainter::AddLine(Vector2 from, Vector2 to, Color color) {
    const auto along = Common::Normalized(to - from);
    const auto clear = color.WithAlpha(0);
    for (const float side : {-_lineWidth, _lineWidth}) {
        const Vector2 across{-along.Y * side, along.X * side};
        _shape.Add({from, {}, color}, {to, {}, color}, {to + across, {}, clear}, {from + across, {}, clear});
    }
}

void CellPainter::AddTriangle(Vector2 first, Vector2 second, Vector2 third, Color color) {
    _shape.Add({first, {}, color}, {second, {}, color}, {third, {}, color}, {third, {}, color});
}

} // namespace ShipEditor
