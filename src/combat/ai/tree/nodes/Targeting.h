#pragma once

#include "combat/ai/tree/NodeBuilder.h"

// The leaves that look around.
namespace Combat::BehaviorTree {

// These set the main target.
Node Create(const GameDatabase::BehaviorTreeNode_FindEnemy&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_FindDamagedAlly&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_TargetAllyStarbase&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_TargetEnemyStarbase&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_TargetMothership&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_TargetMessageSender&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_ForgetMainTarget&, NodeBuilder&);

// These refresh a list, and succeed when it holds something.
Node Create(const GameDatabase::BehaviorTreeNode_LookForAdditionalTargets&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_LookForThreats&, NodeBuilder&);

} // namespace Combat::BehaviorTree
