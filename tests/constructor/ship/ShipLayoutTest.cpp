/*
 * Checks which cells a player may add around a hull and how they are saved. A layout works out the
 * open cells at the hull's edge when it is made, growing beyond the hull's own grid where needed.
 * TryAddCell then fills them one by one, and Serialize and Deserialize carry them to and from
 * bytes. Added cells are kept apart from those of the hull, whose shape alone decides what may be
 * added.
 */
#include "constructor/ship/ShipLayout.h"
#include "support/RecordingLog.h"

#include <gtest/gtest.h>

using namespace Constructor;

namespace {

using Common::Bytes;
using GameDatabase::Layout;

TEST(ShipLayout, GrowsWhereTheHullReachesTheBorder) {
    const Layout centre("000020000");
    const ShipLayout small(centre, true);
    // The single cell in the middle has its four neighbours inside the grid, so nothing grows.
    // Corners do not count as neighbours, which is why (0, 0) stays empty.
    EXPECT_EQ(small.Rect(), LayoutRect(0, 0, 2, 2));
    EXPECT_EQ(small.TotalExtraCells(), 4);
    EXPECT_EQ(small(0, 0), CellType::Empty);

    const Layout corner("200000000");
    // From the corner cell, the neighbours to the left and above lie outside the grid, so the
    // first row and column move to -1.
    EXPECT_EQ(ShipLayout(corner, true).Rect(), LayoutRect(-1, -1, 2, 2));
    EXPECT_EQ(ShipLayout(corner, false).TotalExtraCells(), 0);
    EXPECT_THROW(ShipLayout(Layout(), true), std::invalid_argument);
}

TEST(ShipLayout, AddsCellsBesideTheirKindAndSavesThem) {
    const Layout hull("0000"
                      "0240"
                      "0350"
                      "0000");
    ShipLayout layout(hull, true);
    // The rows run in order on one layout. (0, 1) refuses a weapon beside an inner cell and then
    // takes an outer one. By the time (0, 0) is tried, both its neighbours have been added, yet
    // they give it no hold.
    const struct {
        int X, Y;
        CellType Type;
        bool IsValid;
    } cells[] = {
        {1, 0, CellType::Inner, true},   {0, 1, CellType::Weapon, false},     {0, 1, CellType::Outer, true},
        {2, 0, CellType::Weapon, true},  {3, 2, CellType::Engine, true},      {1, 1, CellType::Outer, false},
        {0, 0, CellType::Outer, false},  {0, 2, CellType::InnerOuter, false}, // saved games have no byte for it
        {9, -9, CellType::Outer, false},
    };
    for (const auto& [x, y, type, isValid] : cells) EXPECT_EQ(layout.TryAddCell(x, y, type), isValid) << x << "," << y;
    EXPECT_EQ(layout.CellCount(), 4 + 4);
    EXPECT_EQ(layout(2, 0), ShipLayout::CustomWeapon);
    // One byte for each open cell, row by row and without the hull's cells: (1, 0), (2, 0), (0,
    // 1), (3, 1), (0, 2), (3, 2), (1, 3), (2, 3).
    EXPECT_EQ(layout.Serialize(), (Bytes{2, 4, 1, 0, 0, 3, 0, 0}));

    ShipLayout loaded(hull, true);
    loaded.Deserialize(layout.Serialize());
    EXPECT_EQ(loaded.Serialize(), layout.Serialize());
    loaded.Deserialize({});
    EXPECT_EQ(loaded.ExtraCells(), 0);

    // A full upgrade shows what the hull could become. Its cells are neither counted nor saved.
    loaded.FullyUpgrade();
    EXPECT_EQ(loaded(2, 0), ShipLayout::CustomWeapon);
    EXPECT_EQ(loaded(0, 1), CellType::Inner);
    EXPECT_EQ(loaded.CellCount(), 4);
    EXPECT_TRUE(loaded.Serialize().empty());
}

TEST(ShipLayout, ReadsTheEarlierFormAndSkipsWhatDoesNotFit) {
    const Layout hull("0000"
                      "0240"
                      "0350"
                      "0000");
    ShipLayout layout(hull, true);
    RecordingLog log;
    // This form walks over the whole grid, and a '0' is followed by the number of cells to skip.
    // One is skipped, '2' and '4' go to (1, 0) and (2, 0), five more are skipped, and '3' falls on
    // (0, 2), where it is refused and the cell stays open.
    const Bytes bytes = {'0', 1, '2', '4', '0', 5, '3', '0'}; // the last count is missing
    layout.Deserialize(bytes);
    EXPECT_EQ(layout.ExtraCells(), 2);
    EXPECT_EQ(layout(1, 0), CellType::Inner);
    EXPECT_EQ(layout(0, 2), ShipLayout::Customizable);
    EXPECT_EQ(log.Lines(), "Invalid modification [0,2]\n");
}

} // namespace
