#include "editor/view/LayoutView.h"

#include "common/text/Unicode.h"
#include "editor/model/ShipLayoutModel.h"
#include "editor/view/CellPainter.h"
#include "services/ResourceLocator.h"

#include <algorithm>
#include <utility>

using Common::Color;
using Common::Vector2;
using GameDatabase::CellType;

namespace ShipEditor {

namespace {

enum Depth { HullDepth, CellDepth, SuitableDepth, IconDepth, MarkDepth, SelectionDepth };

constexpr Color HullTint{0.5f, 0.53f, 0.6f};
constexpr Color FreeCellShade = Color::FromRgb(0x040A14).WithAlpha(0.45f); // keeps a bright hull from tinting its cells
constexpr Color PlateColor = Color::FromRgb(0x06101C).WithAlpha(0.9f);
constexpr Color LetterColor = Color::FromRgb(0xFFE4DC);
constexpr Color LockColor = Color::FromRgb(0xFFFFC0);
constexpr Color HighlightColor = Color::FromRgb(0x3C96C8);
constexpr Color SuitableColor{1, 1, 1, 0.2f};
constexpr Color ValidColor = Color::FromRgb(0xB4FF78);
constexpr Color InvalidColor = Color::FromRgb(0xFF3C32);

// Sizes in cells.
constexpr float LockSize = 0.3f;
constexpr float LetterHeight = 0.5f;
constexpr float MaxLettersWidth = 0.78f;

constexpr Engine::TextStyle LetterStyle{
    .Size = 24, .Bold = true, .Horizontal = Engine::Horizontal::Center, .Vertical = Engine::Vertical::Middle};

// Dark copies around the lock keep it readable on a bright component.
void AddLock(Engine::Shape& shape, Cell cell) {
    constexpr float Rim = 0.02f;
    const auto add = [&](Vector2 offset, Color color) {
        const auto corner = CellPainter::Center(cell) + offset - Vector2{LockSize, LockSize} / 2;
        shape.Add({corner.X, corner.Y, LockSize, LockSize}, color);
    };
    for (const float x : {-Rim, Rim})
        for (const float y : {-Rim, Rim}) add({x, y}, PlateColor);
    add({}, LockColor);
}

} // namespace

void LayoutView::Initialize(const ShipLayoutModel* layout, Engine::Sprite picture,
                            Services::ResourceLocator& resources) {
    *this = {};
    if (!layout) return;

    _layout = layout;
    _resources = &resources;
    _picture = std::move(picture);
    _locks.Texture = resources.GetSprite({"lock", Common::SpriteId::Type::GuiIcon}).Texture;

    const auto& rect = layout->Rect();
    for (int i = 0; i < rect.Square(); ++i)
        if (const Cell cell{rect.X(i), rect.Y(i)}; layout->CellAt(cell) != CellType::Empty) _hullCells.push_back(cell);
    _bounds = BoundsOf(_hullCells);
    UpdateComponents();
}

void LayoutView::UpdateComponents() {
    if (!_layout) return;

    _icons.clear();
    _locks.Corners.clear();
    for (const auto& component : _layout->Components()) {
        _icons.emplace_back(component->Data(), component->Position, *_resources);
        if (!component->Settings.Locked) continue;
        for (const Cell cell : FilledCells(component->Data(), component->Position)) AddLock(_locks, cell);
    }
    PaintCells();
}

void LayoutView::SetZoom(float screenUnitsPerCell) {
    if (std::exchange(_zoom, screenUnitsPerCell) != screenUnitsPerCell && _layout) PaintCells();
}

void LayoutView::ShowSelection(Cell position, const GameDatabase::Component* component) {
    if (!_layout) return;
    const bool isAnother = std::exchange(_dragged, component) != component;
    const bool hasMoved = std::exchange(_draggedAt, position) != position;
    if (isAnother) PaintSuitableCells();
    if (isAnother || hasMoved) PaintSelection();
}

void LayoutView::Highlight(ComponentHandle component) {
    _highlighted = std::move(component);
    if (_layout) PaintCells();
}

Common::Rect LayoutView::Area() const {
    if (!_layout) return {};
    const auto& rect = _layout->Rect();
    return {float(rect.XMin), float(-rect.YMax - 1), float(rect.Width()), float(rect.Height())};
}

void LayoutView::Draw(Engine::Canvas& canvas, const Engine::Placement& placement) const {
    if (!_layout) return;

    // The picture covers the hull's own grid, whatever was added around it.
    const auto size = float(_layout->OriginalSize());
    if (_picture) canvas.Draw(_picture, PlaceWithin(placement, {size / 2, -size / 2}, size), {HullTint, HullDepth});

    canvas.Draw(_cells, placement, {.Z = CellDepth});
    canvas.Draw(_suitableCells, placement, {.Z = SuitableDepth});
    for (const auto& icon : _icons) icon.Draw(canvas, placement, IconDepth);
    for (const auto& [text, center, scale] : _letters)
        canvas.Draw(*text, PlaceWithin(placement, center, scale), {LetterColor, MarkDepth});
    canvas.Draw(_locks, placement, {.Z = MarkDepth});
    canvas.Draw(_selection, placement, {.Z = SelectionDepth});
}

void LayoutView::PaintCells() {
    _cells.Corners.clear();
    _letters.clear();
    CellPainter painter(_cells, _zoom);
    for (const Cell cell : _hullCells)
        if (!_layout->ComponentAt(cell)) PaintFreeCell(painter, cell);
    for (const auto& component : _layout->Components()) PaintComponent(painter, *component);

    PaintSuitableCells();
    PaintSelection();
}

// A weapon cell that takes only some weapons shows their letters.
void LayoutView::PaintFreeCell(CellPainter& painter, Cell cell) {
    const auto* barrel = _layout->BarrelAt(cell);
    const bool hasLetters = barrel && !barrel->WeaponClass.empty();
    _cells.Add({float(cell.X), float(-cell.Y - 1), 1, 1}, FreeCellShade);
    painter.AddCell(cell, _layout->CellAt(cell), !hasLetters);
    if (!hasLetters) return;

    const auto text = Engine::LayOut(Common::ToUpperCase(barrel->WeaponClass), LetterStyle);
    const float scale = std::min(LetterHeight / LetterStyle.Size, MaxLettersWidth / std::max(text->Size().X, 1.f));
    _letters.push_back({text, CellPainter::Center(cell), scale});
}

void LayoutView::PaintComponent(CellPainter& painter, const ComponentModel& component) const {
    const auto cells = FilledCells(component.Data(), component.Position);
    const auto colorOf = [this](Cell cell) { return GetCellColor(_layout->CellAt(cell)); };
    if (&component == _highlighted.get())
        painter.AddPlate(cells, HighlightColor, [](Cell) { return Color(); });
    else
        painter.AddPlate(cells, PlateColor, colorOf);

    // Red and green lines alone would look the same to some players.
    const auto isWeaponCell = [this](Cell cell) { return _layout->CellAt(cell) == CellType::Weapon; };
    const auto tagged = std::find_if(cells.rbegin(), cells.rend(), isWeaponCell);
    if (tagged != cells.rend()) painter.AddCornerTag(*tagged, colorOf(*tagged));
}

// Lights up every cell that the dragged component could cover.
void LayoutView::PaintSuitableCells() {
    _suitableCells.Corners.clear();
    const auto shape = _dragged ? FilledCells(*_dragged) : std::vector<Cell>();
    if (shape.empty()) return;

    const auto& rect = _layout->Rect();
    std::vector<bool> isLit(rect.Square());
    CellPainter painter(_suitableCells, _zoom);
    for (const Cell first : _hullCells) {
        const Cell position{first.X - shape.front().X, first.Y - shape.front().Y};
        if (!_layout->CanInstall(position, *_dragged)) continue;
        for (const Cell part : shape) {
            const Cell cell = position + part;
            if (isLit[rect.ToArrayIndex(cell.X, cell.Y)]) continue;
            isLit[rect.ToArrayIndex(cell.X, cell.Y)] = true;
            painter.AddPlate(cell, SuitableColor, SuitableColor.WithAlpha(0.6f));
        }
    }
}

void LayoutView::PaintSelection() {
    _selection.Corners.clear();
    if (!_dragged) return;

    CellPainter painter(_selection, _zoom);
    for (const Cell cell : FilledCells(*_dragged, _draggedAt)) {
        if (!_layout->Rect().IsInsideRect(cell.X, cell.Y)) continue;
        const bool isValid = _layout->IsCellCompatible(cell, *_dragged);
        const auto color = isValid ? ValidColor : InvalidColor;
        painter.AddPlate(cell, color.WithAlpha(0.5f), Mix(color, {}, 0.6f));
        if (!isValid) painter.AddCross(cell, Color());
    }
}

} // namespace ShipEditor
