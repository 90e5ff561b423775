#include "editor/view/EditorShip.h"

#include "common/math/Geometry.h"
#include "editor/view/CellPainter.h"

#include <algorithm>
#include <cmath>

using Common::Vector2;

namespace ShipEditor {

namespace {

constexpr float SatelliteGap = 2; // in cells

} // namespace

Common::Rect EditorShip::Bounds() const {
    Vector2 low, high;
    for (const auto element : AllElements) {
        const auto& cells = _elements[element].Bounds();
        if (cells.Width == 0) continue;
        const auto origin = Origin(element);
        low = {std::min(low.X, origin.X + cells.X), std::min(low.Y, origin.Y + cells.Y)};
        high = {std::max(high.X, origin.X + cells.Right()), std::max(high.Y, origin.Y + cells.Top())};
    }
    return {low.X, low.Y, high.X - low.X, high.Y - low.Y};
}

Cell EditorShip::WorldToCell(Vector2 point, ShipElementType element, const GameDatabase::Component* component) const {
    const auto turned = Common::RotationHelpers::Transform(point - Placement.Position, -Placement.Rotation);
    const auto middle = component ? MiddleOf(*component) : CellPainter::Center({});
    const auto corner = turned / Placement.Size.X - Origin(element) - middle;
    return {int(std::lrint(corner.X)), int(std::lrint(-corner.Y))};
}

Vector2 EditorShip::CellToWorld(Cell cell, ShipElementType element) const {
    return PlaceWithin(Placement, Origin(element) + CellPainter::Center(cell)).Position;
}

void EditorShip::ShowSelection(Vector2 point, const GameDatabase::Component* component) {
    for (const auto element : AllElements)
        _elements[element].ShowSelection(WorldToCell(point, element, component), component);
}

void EditorShip::Draw(Engine::Canvas& canvas) const {
    for (const auto element : AllElements) _elements[element].Draw(canvas, PlaceWithin(Placement, Origin(element)));
}

Vector2 EditorShip::Origin(ShipElementType element) const {
    const auto area = _elements[element].Area();
    if (element == ShipElementType::Ship) return -area.Center();

    const float distance = SatelliteGap + (_elements[ShipElementType::Ship].Area().Width + area.Width) / 2;
    return Vector2{element == ShipElementType::SatelliteL ? -distance : distance, 0} - area.Center();
}

} // namespace ShipEditor
