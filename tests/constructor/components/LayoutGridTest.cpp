/*
 * Checks how a grid assigns weapon cells to mounts and how it accepts, refuses and frees parts. A
 * grid is made from a ship layout and a list of barrels; parts then go in one at a time, with a
 * yes or no as the answer, or as a list, where a misfit is logged and skipped. Cells are addressed
 * by x and y, but a barrel names its cell by a single index into the layout.
 */
#include "constructor/components/LayoutGrid.h"
#include "support/RecordingLog.h"

#include <gtest/gtest.h>

using namespace Constructor;

namespace {

using GameDatabase::Layout;

// A mount that begins at some cell and takes the weapons of slot type B.
GameDatabase::List<GameDatabase::Barrel> BarrelAt(int cell) {
    GameDatabase::Barrel barrel;
    barrel.PositionInLayout = cell;
    barrel.WeaponClass = "B";
    return GameDatabase::List<GameDatabase::Barrel>({barrel});
}

// The id turns up in the expected log lines as Component_7. Slot 0 is for parts that are no
// weapons.
GameDatabase::Component Part(const std::string& shape, CellType type, char slot = 0) {
    GameDatabase::Component component;
    component.Id = 7;
    component.Layout = Layout(shape);
    component.CellType = type;
    component.WeaponSlotType = slot;
    return component;
}

TEST(LayoutGrid, GivesWeaponCellsToTheirMount) {
    // The mount at cell 0 spreads over the three joined weapon cells of the top row. The lone cell
    // at (0, 2) touches them only through the cell added at (0, 1).
    const Layout hull("4440"
                      "0000"
                      "4000"
                      "0000");
    ShipLayout layout(hull, true);
    ASSERT_TRUE(layout.TryAddCell(0, 1, CellType::Weapon));
    LayoutGrid grid(layout, BarrelAt(0));
    EXPECT_EQ(grid.BarrelAt(2, 0), 0);
    EXPECT_EQ(grid.BarrelAt(0, 1), 0);
    EXPECT_EQ(grid.BarrelAt(0, 2), -1); // an added cell leads no further

    const auto cannon = Part("4", CellType::Weapon, 'B');
    const auto laser = Part("4", CellType::Weapon, 'L');
    // The mount takes slot type B, so the L weapon is refused on the very cell where the B weapon
    // then fits.
    EXPECT_FALSE(grid.Install(ComponentInfo(laser), 2, 0));
    ASSERT_TRUE(grid.Install(ComponentInfo(cannon), 2, 0));
    EXPECT_EQ(grid.ComponentAt(2, 0)->BarrelId, 0);

    // A build may have a weapon on a cell without a mount.
    EXPECT_TRUE(grid.Install(ComponentInfo(laser), 0, 2));
}

TEST(LayoutGrid, SkipsAMountOutsideTheLayout) {
    const Layout hull("4444");
    // Four cells have the indices 0 to 3, so these are the nearest values outside on either side.
    for (const int cell : {-1, 4}) {
        RecordingLog log;
        EXPECT_EQ(LayoutGrid(ShipLayout(hull, false), BarrelAt(cell)).BarrelAt(0, 0), -1);
        EXPECT_EQ(log.Lines(), "Barrel 0 is outside the layout\n");
    }
}

TEST(LayoutGrid, TakesWhatFitsAndFreesItsCellsAgain) {
    const Layout hull(std::string(9, '2'));
    const auto block = Part("2222", CellType::Inner);
    const auto plate = Part("2", CellType::Inner);
    const auto at = [](const GameDatabase::Component& part, int x, int y) {
        return std::make_shared<IntegratedComponent>(IntegratedComponent{.Info = ComponentInfo(part), .X = x, .Y = y});
    };
    LayoutGrid grid(ShipLayout(hull, false), {});
    RecordingLog log;
    // On the 3 by 3 hull the first block would stick out to the right, the second fits at the
    // corner, the first plate lands on a cell that block has taken, and the last plate is free to
    // go in. That leaves 4 + 1 used cells.
    grid.Install({at(block, 2, 1), at(block, 0, 0), at(plate, 1, 1), at(plate, 2, 2)});
    EXPECT_EQ(log.Lines(), "invalid module installed: Component_7\ninvalid position - [2,1]\n"
                           "invalid module installed: Component_7\ninvalid position - [1,1]\n");
    ASSERT_EQ(grid.UsedSpace(), 5);

    // Refused parts are not kept in the list, so index 0 is the block, and removing it leaves the
    // plate's single cell.
    grid.Remove(grid.Components()[0]);
    EXPECT_EQ(grid.UsedSpace(), 1);
    EXPECT_TRUE(grid.ComponentAt(2, 2));
}

} // namespace
