#include "world/player/skills/SkillLinks.h"

#include "world/TestWorld.h"

#include <gtest/gtest.h>

using namespace Player;

namespace {

TEST(SkillLinks, AreAddedOnceAndOnlyThoseToNodesAreValid) {
    TestWorld world;
    SkillInfo node;
    for (const int neighbour : {1, 2, 1, -5}) AddLink(node, neighbour);
    ValidateLinks(node, world.Get<Skills>());
    EXPECT_EQ(node.Neighbours, (std::vector{1, 2}));
    RemoveLink(node, 1);
    EXPECT_EQ(node.Neighbours, std::vector{2});
    ClearLinks(node);
    EXPECT_TRUE(node.Neighbours.empty());
}

} // namespace
