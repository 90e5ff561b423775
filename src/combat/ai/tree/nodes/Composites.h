#pragma once

#include "combat/ai/tree/NodeBuilder.h"

// The nodes that give a tree its shape. None resumes a running child: each tick begins with the first one again.
namespace Combat::BehaviorTree {

Node Create(const GameDatabase::BehaviorTreeNode_Success&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_Failure&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_SubTree&, NodeBuilder&);

// These choose among their children, or combine them.
Node Create(const GameDatabase::BehaviorTreeNode_Selector&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_Sequence&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_Parallel&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_ParallelSequence&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_RandomSelector&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_IfThenElse&, NodeBuilder&);

// These change the result or the timing of one child.
Node Create(const GameDatabase::BehaviorTreeNode_Invertor&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_Cooldown&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_Execute&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_PreserveTarget&, NodeBuilder&);

} // namespace Combat::BehaviorTree
