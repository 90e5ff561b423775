#include "world/starmap/stars/StarBorder.h"

#include "common/math/Geometry.h"
#include "world/galaxy/regions/Region.h"
#include "world/starmap/MapUnits.h"
#include "world/TestWorld.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace Galaxy;

namespace {

TEST(StarBorderTest, TheStretchesOfARegionCloseIntoOneLineUntilItIsCaptured) {
    TestWorld world;
    auto& stars = world.Get<StarData>();
    int member = 0;
    while (stars.GetRegion(member).Size() == 0) ++member;
    auto& region = stars.GetRegion(member);

    // The first two corners of each quad lie on the border's line.
    std::vector<Common::Vector2> starts, ends;
    for (int id = 0; id < 2000; ++id) {
        if (&stars.GetRegion(id) != &region) continue;
        const auto band = CreateStarBorder({id, stars}, stars).Corners;
        for (std::size_t i = 0; i < band.size(); i += 4) {
            starts.push_back(PositionOnMap({id, stars}) + band[i].Position);
            ends.push_back(PositionOnMap({id, stars}) + band[i + 1].Position);
        }
    }
    ASSERT_FALSE(ends.empty());
    for (const auto end : ends)
        ASSERT_EQ(std::ranges::count_if(starts, [&](auto start) { return Common::Distance(start, end) < 0.001f; }), 1);

    region.SetCaptured(true);
    EXPECT_TRUE(CreateStarBorder({member, stars}, stars).Corners.empty());
}

} // namespace
