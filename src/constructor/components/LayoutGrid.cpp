/*
 * Tracks which component and which weapon mount each cell of a ship layout belongs to. The
 * constructor hands out the weapon cells to the mounts first, because CanInstall later asks a
 * cell's mount whether it accepts a weapon, and Install copies the mount's number into the
 * component. An installed component is held both in the list and in every cell that it covers;
 * Install, Remove and Clear keep the two in step.
 */
#include "constructor/components/LayoutGrid.h"

#include "common/Trace.h"

#include <algorithm>

namespace Constructor {
namespace {

// The cells that a component covers when its upper left corner is at x, y.
template <class Visit> void ForEachCell(const GameDatabase::Component& component, int x, int y, Visit visit) {
    const auto& shape = component.Layout;
    for (int row = 0; row < shape.Size(); ++row)
        for (int column = 0; column < shape.Size(); ++column)
            if (shape(column, row) != GameDatabase::Layout::EmptyCell) visit(x + column, y + row);
}

// After the first failure the remaining cells are still visited but no longer tested. A shape
// without filled cells passes.
template <class Test> bool AllCells(const GameDatabase::Component& component, int x, int y, Test test) {
    bool all = true;
    ForEachCell(component, x, y, [&](int cellX, int cellY) { all = all && test(cellX, cellY); });
    return all;
}

// A weapon with slot type 0 is not tied to a kind of mount.
bool NeedsSlot(const GameDatabase::Component& component) {
    return component.CellType == CellType::Weapon && component.WeaponSlotType != 0;
}

} // namespace

// The number of cells comes from _layout, so that member has to be declared before _cells. Mounts
// are placed in index order, and a cell that two of them could reach goes to the earlier one.
LayoutGrid::LayoutGrid(ShipLayout layout, GameDatabase::List<GameDatabase::Barrel> barrels)
    : _layout(std::move(layout)),
      _barrels(std::move(barrels)),
      _cells(_layout.Rect().Square()) {
    for (int i = 0; i < static_cast<int>(_barrels.size()); ++i) PlaceBarrel(i);
}

// A mount takes all weapon cells of the hull that are connected with its first one. Cells that were added join it, too,
// but lead no further.
void LayoutGrid::PlaceBarrel(int barrel) {
    const int size = _layout.Size();
    // Cells are numbered row by row: in a layout of size 5, position 13 is x 3, y 2.
    const int first = _barrels[barrel].PositionInLayout;
    if (first < 0 || first >= size * size)
        return Common::Trace::LogError("Barrel " + std::to_string(barrel) + " is outside the layout");

    std::vector<std::pair<int, int>> open;
    const auto take = [&](int x, int y) {
        if (!_layout.Rect().IsInsideRect(x, y)) return;
        const auto type = _layout(x, y);
        auto& cell = _cells[_layout.Rect().ToArrayIndex(x, y)];
        // A cell that already has a mount is passed over, which also ends the search, since no
        // cell is taken twice.
        if (cell.Barrel >= 0 || (type != CellType::Weapon && type != ShipLayout::CustomWeapon)) return;
        cell.Barrel = barrel;
        // Added cells are taken but not searched from, so they do not connect further cells.
        if (type == CellType::Weapon) open.emplace_back(x, y);
    };
    take(first % size, first / size);
    while (!open.empty()) {
        const auto [x, y] = open.back();
        open.pop_back();
        take(x - 1, y);
        take(x + 1, y);
        take(x, y - 1);
        take(x, y + 1);
    }
}

// Installs new objects rather than the ones passed in. BarrelId is not copied, since the grid
// works it out from the cells. When two components overlap, the earlier one stays and the later
// one is logged and left out.
void LayoutGrid::Install(const SharedComponents& components) {
    for (const auto& component : components) {
        if (!component->Info) continue;
        if (const auto installed = Install(component->Info, component->X, component->Y)) {
            installed->KeyBinding = component->KeyBinding;
            installed->Behaviour = component->Behaviour;
            installed->Locked = component->Locked;
            continue;
        }
        Common::Trace::LogError("invalid module installed: " + component->Info.Data().Id.ToString());
        Common::Trace::LogError("invalid position - [" + std::to_string(component->X) + "," +
                                std::to_string(component->Y) + "]");
    }
}

// Tests every covered cell before changing one, so a refused component leaves the grid untouched
// and gives null.
SharedComponent LayoutGrid::Install(const ComponentInfo& info, int x, int y) {
    const auto isFree = [&](int cellX, int cellY) { return CanInstall(info.Data(), cellX, cellY); };
    if (!AllCells(info.Data(), x, y, isFree)) return nullptr;
    auto component = std::make_shared<IntegratedComponent>(IntegratedComponent{.Info = info, .X = x, .Y = y});
    ForEachCell(info.Data(), x, y, [&](int cellX, int cellY) {
        auto& cell = _cells[_layout.Rect().ToArrayIndex(cellX, cellY)];
        cell.Component = component;
        // When the cells belong to several mounts, the last one visited counts; without a mount,
        // BarrelId stays -1.
        if (cell.Barrel >= 0) component->BarrelId = cell.Barrel;
    });
    _components.push_back(component);
    return component;
}

// Taken by value, so that the pointer stays valid while the list it may come from is being erased.
// A component that is not in this grid changes nothing.
void LayoutGrid::Remove(SharedComponent component) {
    if (std::erase(_components, component) == 0) return;
    for (auto& cell : _cells)
        if (cell.Component == component) cell.Component.reset();
}

// The cells keep their mounts, so components can be installed again right away.
void LayoutGrid::Clear() {
    _components.clear();
    for (auto& cell : _cells) cell.Component.reset();
}

SharedComponent LayoutGrid::ComponentAt(int x, int y) const {
    const auto* cell = Find(x, y);
    return cell ? cell->Component : nullptr;
}

// Gives -1 outside the grid as well as for a cell without a mount.
int LayoutGrid::BarrelAt(int x, int y) const {
    const auto* cell = Find(x, y);
    return cell ? cell->Barrel : -1;
}

// Counts cells, not components: one that fills a square of 2 by 2 counts as 4.
int LayoutGrid::UsedSpace() const {
    return static_cast<int>(std::ranges::count_if(_cells, [](const Cell& cell) { return cell.Component != nullptr; }));
}

// Judges a single cell, not the whole shape; Install asks for each covered cell in turn.
bool LayoutGrid::CanInstall(const GameDatabase::Component& component, int x, int y) const {
    const auto* cell = Find(x, y);
    if (!cell || cell->Component) return false;
    // Added weapon cells count as ordinary weapon cells for compatibility.
    const auto type = _layout(x, y) == ShipLayout::CustomWeapon ? CellType::Weapon : _layout(x, y);
    if (!CompatibleWith(component.CellType, type)) return false;
    // A weapon cell that no mount has taken sets no condition on the slot type.
    if (!NeedsSlot(component) || cell->Barrel < 0) return true;
    return _barrels[cell->Barrel].Accepts(component.WeaponSlotType);
}

} // namespace Constructor
