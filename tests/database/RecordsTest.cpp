#include "database/records/All.h"

#include <gtest/gtest.h>

using namespace GameDatabase;

namespace {

TEST(Records, CanBeMadeByHand) {
    Ship ship;
    EXPECT_EQ(ship.ModelScale, 0.1f); // defaults keep their bounds, too
    EXPECT_EQ(ship.Faction, &Faction::Empty());
    WeaponStats stats;
    EXPECT_EQ(stats.VisualEffect, nullptr);
    Ammunition ammunition;
    EXPECT_TRUE(ammunition.Controller.Form.As<BulletController_Projectile>());
    BehaviorTreeModel tree;
    EXPECT_TRUE(tree.RootNode.Form.As<BehaviorTreeNode_Success>());
    QuestModel quest;
    LootModel loot;
    Technology technology;
    GalaxySettings galaxy;
}

} // namespace
