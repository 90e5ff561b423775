#include "gui/widgets/ComponentImage.h"

#include <gtest/gtest.h>

TEST(ComponentImageTest, ThePictureMovesOverTheOccupiedCells) {
    const struct {
        const char* Layout;
        float X, Y;
    } cases[] = {
        {"010010010", 0, 0},
        {"100100100", -1.f / 3, 0},
        {"011000000", 1.f / 6, 1.f / 3},
        {"000000000", 1.f / 6, -1.f / 6},
    };
    for (const auto& [layout, x, y] : cases) {
        EXPECT_FLOAT_EQ(Gui::OffsetOfCells(layout, 3).X, x) << layout;
        EXPECT_FLOAT_EQ(Gui::OffsetOfCells(layout, 3).Y, y) << layout;
    }
}
