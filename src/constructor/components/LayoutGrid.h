#pragma once

#include "constructor/components/IntegratedComponent.h"
#include "constructor/ship/ShipLayout.h"

namespace Constructor {

// Components on the cells of a hull or satellite, each on free cells of its kind. Weapon cells belong to a weapon
// mount, which may take only some weapons. It checks the builds of a database; the ship editor has stricter rules.
class LayoutGrid {
public:
    LayoutGrid(ShipLayout layout, GameDatabase::List<GameDatabase::Barrel> barrels);

    // Puts each where it says it is. What does not fit there is logged and left out.
    void Install(const SharedComponents& components);
    SharedComponent Install(const ComponentInfo& info, int x, int y); // none when it does not fit
    void Remove(SharedComponent component);
    void Clear();

    const SharedComponents& Components() const { return _components; }
    SharedComponent ComponentAt(int x, int y) const; // none when the cell is free
    int BarrelAt(int x, int y) const;                // the mount's number; -1: none
    int UsedSpace() const;                           // in cells

    // Is the cell free and of the right kind? A weapon cell without a mount takes every weapon.
    bool CanInstall(const GameDatabase::Component& component, int x, int y) const;

private:
    struct Cell {
        SharedComponent Component;
        int Barrel = -1;
    };

    const Cell* Find(int x, int y) const {
        return _layout.Rect().IsInsideRect(x, y) ? &_cells[_layout.Rect().ToArrayIndex(x, y)] : nullptr;
    }
    void PlaceBarrel(int barrel);

    ShipLayout _layout;
    GameDatabase::List<GameDatabase::Barrel> _barrels;
    std::vector<Cell> _cells;
    SharedComponents _components;
};

} // namespace Constructor
