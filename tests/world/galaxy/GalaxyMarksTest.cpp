#include "world/starmap/stars/GalaxyMarks.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace Galaxy;

namespace {

// All of them belong to the star at which the mother ship lies.
TEST(GalaxyMarks, CoverNeitherEachOtherNorTheShipNorItsRange) {
    constexpr float unitsPerScreenUnit = 0.5f, shipRadius = 30, range = 100; // the last two in screen units
    GalaxyMarks marks;
    for (int i = 0; i < 8; ++i) marks.Add({.StarId = i, .Star = {40, 20}, .Size = {90, 20}, .Reach = 250});
    marks.Add({.StarId = 9, .Star = {40, 20}, .Size = {90, 20}, .Reach = 20});
    marks.Place(unitsPerScreenUnit, {{40, 20}, shipRadius * unitsPerScreenUnit, range * unitsPerScreenUnit});

    EXPECT_FALSE(marks.Marks().back().Offset) << "there is no room so near";
    for (int i = 0; i < 8; ++i) {
        const auto place = marks.Marks()[i].Offset.value();
        const float nearest =
            std::hypot(std::max(std::abs(place.X) - 45, 0.0f), std::max(std::abs(place.Y) - 10, 0.0f));
        const float farthest = std::hypot(std::abs(place.X) + 45, std::abs(place.Y) + 10);
        EXPECT_GE(nearest, shipRadius);
        EXPECT_TRUE(nearest > range || farthest < range) << place.X << ", " << place.Y;
        for (int j = 0; j < i; ++j) {
            const auto way = place - *marks.Marks()[j].Offset;
            EXPECT_TRUE(std::abs(way.X) >= 90 || std::abs(way.Y) >= 20) << i << " lies on " << j;
        }
    }
}

} // namespace
