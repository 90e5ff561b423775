#pragma once

#include "combat/ai/tree/NodeBuilder.h"

// The leaves that steer. The first course and the first thrust of a tick win, so an earlier node takes precedence.
namespace Combat::BehaviorTree {

// These run until the ship is where it should be, and then succeed.
Node Create(const GameDatabase::BehaviorTreeNode_KeepDistance&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_MoveToAttackRange&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_MaintainAttackRange&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_EscapeTargetAttackRadius&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_FlyAroundMothership&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_MatchVelocityWithTarget&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_SlowDown&, NodeBuilder&);

// These run for as long as there is something to head for, or to avoid.
Node Create(const GameDatabase::BehaviorTreeNode_LookAtTarget&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_Chase&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_Ram&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_AvoidThreats&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_BypassObstacles&, NodeBuilder&);

} // namespace Combat::BehaviorTree
