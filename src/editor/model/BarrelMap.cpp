#include "editor/model/BarrelMap.h"

#include <algorithm>

using Constructor::ShipLayout;
using GameDatabase::CellType;

namespace ShipEditor {

namespace {

constexpr int MostBarrels = 255; // saved games keep a barrel's number in one byte

} // namespace

BarrelMap::BarrelMap(const ShipLayout& layout, int maxCount)
    : _rect(layout.Rect()),
      _barrels(_rect.Square(), NoBarrel) {
    for (int i = 0; i < _rect.Square() && _count < std::min(maxCount, MostBarrels); ++i) {
        const Cell cell{_rect.X(i), _rect.Y(i)};
        if (_barrels[i] == NoBarrel && layout(cell.X, cell.Y) == CellType::Weapon) Spread(layout, cell, _count++);
    }
}

int BarrelMap::operator[](Cell cell) const {
    return _rect.IsInsideRect(cell.X, cell.Y) ? _barrels[_rect.ToArrayIndex(cell.X, cell.Y)] : NoBarrel;
}

void BarrelMap::Spread(const ShipLayout& layout, Cell first, int barrel) {
    std::vector<Cell> open{first};
    while (!open.empty()) {
        const Cell cell = open.back();
        open.pop_back();

        const auto type = layout(cell.X, cell.Y);
        if ((type != CellType::Weapon && type != ShipLayout::CustomWeapon) || (*this)[cell] != NoBarrel) continue;
        _barrels[_rect.ToArrayIndex(cell.X, cell.Y)] = barrel;
        if (type != CellType::Weapon) continue;
        for (const Cell step : {Cell{-1, 0}, Cell{1, 0}, Cell{0, 1}, Cell{0, -1}}) open.push_back(cell + step);
    }
}

} // namespace ShipEditor
