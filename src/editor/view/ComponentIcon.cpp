#include "editor/view/ComponentIcon.h"

#include "common/math/Geometry.h"
#include "services/ResourceLocator.h"

#include <algorithm>

namespace ShipEditor {

namespace {

constexpr float IconMargin = 0.12f; // in cells

} // namespace

Common::Rect BoundsOf(std::span<const Cell> cells) {
    if (cells.empty()) return {};
    const auto [left, right] = std::ranges::minmax(cells, {}, &Cell::X);
    const auto [top, bottom] = std::ranges::minmax(cells, {}, &Cell::Y);
    return {float(left.X), float(-bottom.Y - 1), float(right.X - left.X + 1), float(bottom.Y - top.Y + 1)};
}

Common::Vector2 MiddleOf(const GameDatabase::Component& component) {
    return BoundsOf(FilledCells(component)).Center();
}

Engine::Placement PlaceWithin(const Engine::Placement& cells, Common::Vector2 point, float size) {
    const auto offset = Common::RotationHelpers::Transform(point * cells.Size.X, cells.Rotation);
    return {cells.Position + offset, cells.Rotation, cells.Size.X * size};
}

ComponentIcon::ComponentIcon(const GameDatabase::Component& component, Cell position,
                             Services::ResourceLocator& resources)
    : _sprite(resources.GetSprite(component.Icon)),
      _color(component.Color) {
    const auto bounds = BoundsOf(FilledCells(component, position));
    _center = bounds.Center();

    // A mod paints a component into its whole grid, empty cells included. The game's own pictures fill their square, so
    // they would cover the neighbours of a long component.
    const float fitted = std::min(bounds.Width, bounds.Height) - (bounds.Width == bounds.Height ? IconMargin : 0);
    const float length = resources.IsFromContent(component.Icon) ? float(std::max(1, component.Layout.Size())) : fitted;
    _size = length / std::max(_sprite.Size.X, _sprite.Size.Y);
}

void ComponentIcon::Draw(Engine::Canvas& canvas, const Engine::Placement& cells, float depth) const {
    if (_sprite) canvas.Draw(_sprite, PlaceWithin(cells, _center, _size), {.Tint = _color, .Z = depth});
}

} // namespace ShipEditor
