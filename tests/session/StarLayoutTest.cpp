#include "session/StarLayout.h"

#include <gmock/gmock.h>

#include <set>

using namespace Common;
using namespace Session;
using testing::ElementsAre;

namespace {

TEST(StarLayout, WindsIdsAroundTheCentre) {
    using namespace StarLayout;
    EXPECT_EQ(IdToPosition(8), (StarCell{-1, -1}));
    EXPECT_EQ(IdToPosition(9), (StarCell{2, 1}));
    EXPECT_EQ(IdToPosition(24), (StarCell{-2, -2}));
    EXPECT_EQ(IdToPosition(25), (StarCell{3, 2}));
    for (int id = 0; id < 200000; ++id) {
        const auto [x, y] = IdToPosition(id);
        ASSERT_EQ(PositionToId(x, y), id);
    }
    EXPECT_EQ(RegionLayout::GetRegionHomeStar(-1), 0);
    EXPECT_EQ(RegionLayout::GetRegionHomeStar(1), 0);
    EXPECT_EQ(RegionLayout::GetRegionHomeStar(2), 131);
    EXPECT_EQ(RegionLayout::GetRegionHomeStar(5), 67);
}

TEST(StarLayout, KnowsEveryRingOfNeighbours) {
    using namespace StarLayout;
    EXPECT_THAT(GetAdjacentStars(0, 1), ElementsAre(2, 8, 7, 1, 4, 5));
    EXPECT_THAT(GetAdjacentStars(4, 1), ElementsAre(5, 0, 1, 3, 16, 17));
    EXPECT_THAT(GetAdjacentStars(0, 2), ElementsAre(12, 14, 23, 22, 21, 3, 11, 6, 16, 17, 18, 10));
    EXPECT_THAT(GetAdjacentStars(7, 0), ElementsAre(7, 7, 7, 7));
    for (int id : {0, 4, 7, 100, 5000}) {
        for (int distance = 1; distance <= 6; ++distance) {
            const auto ring = GetAdjacentStars(id, distance);
            EXPECT_EQ(std::set<int>(ring.begin(), ring.end()).size(), 6u * distance);
            for (int star : ring) ASSERT_EQ(Distance(id, star), distance) << id << " " << star;
        }
    }
}

// Saved games rely on these: a change here moves every star.
TEST(StarLayout, PutsStarsInTheSamePlaceForEver) {
    EXPECT_EQ(StarLayout::GetStarPosition(25, 12345), (Vector2{2.77642775f, 1.67542577f}));
    EXPECT_EQ(StarLayout::GetStarLevel(0, 7), 0);
    EXPECT_EQ(StarLayout::GetStarLevel(1000, 12345), 16);
}

} // namespace
