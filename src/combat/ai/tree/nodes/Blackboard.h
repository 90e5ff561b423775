#pragma once

#include "combat/ai/tree/NodeBuilder.h"

// The leaves that remember and that talk.
namespace Combat::BehaviorTree {

// Flags and targets under names of the tree's own.
Node Create(const GameDatabase::BehaviorTreeNode_SetValue&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_GetValue&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_SaveTarget&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_LoadTarget&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_HasSavedTarget&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_ForgetSavedTarget&, NodeBuilder&);

// Messages to allies, to the player and to the log.
Node Create(const GameDatabase::BehaviorTreeNode_SendMessage&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_MessageReceived&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_ShowMessage&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_DebugLog&, NodeBuilder&);

} // namespace Combat::BehaviorTree
