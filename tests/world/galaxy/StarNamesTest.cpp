#include "world/galaxy/StarNames.h"

#include <gtest/gtest.h>

#include <regex>

using namespace Galaxy;

namespace {

TEST(StarNames, LookLikeACatalogue) {
    const std::regex shape("[A-Z0-9]{1,4}-[A-Z0-9]{1,6}(-[A-Z0-9]{1,3})?");
    for (int id = 0; id < 500; ++id) ASSERT_TRUE(std::regex_match(NameGenerator::GetStarName(id), shape));
    EXPECT_EQ(NameGenerator::GetPlanetName(0, 8), "TF9-HMM IX");
    EXPECT_EQ(NameGenerator::GetStarName(2), "EC8F-A-HG");
    EXPECT_EQ(NameGenerator::ToRoman(1994), "MCMXCIV");
    EXPECT_EQ(NameGenerator::ToRoman(0), "");
    EXPECT_THROW(NameGenerator::ToRoman(4000), std::out_of_range);
}

} // namespace
