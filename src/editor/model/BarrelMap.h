#pragma once

#include "constructor/ship/ShipLayout.h"
#include "editor/model/ComponentModel.h"

#include <vector>

namespace ShipEditor {

// Which weapon cells belong to which weapon mount.
//
// Each connected group of the hull's own weapon cells is one barrel, numbered in reading order. A weapon cell that was
// added joins the first group that it touches, but leads no further.
class BarrelMap {
public:
    static constexpr int NoBarrel = -1;

    BarrelMap(const Constructor::ShipLayout& layout, int maxCount);

    int BarrelCount() const { return _count; }
    int operator[](Cell cell) const;

private:
    void Spread(const Constructor::ShipLayout& layout, Cell cell, int barrel);

    Constructor::LayoutRect _rect;
    std::vector<int> _barrels;
    int _count = 0;
};

} // namespace ShipEditor
