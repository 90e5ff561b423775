/*
 * Offers one overload for each kind of condition record, so the record's type alone decides which
 * test is built. The builder is used only during that call, and the returned Node is evaluated
 * later against a Context. Some of these nodes remember things between ticks, so two ships that
 * shared one would mix up their timers and targets.
 */
#pragma once

#include "combat/ai/tree/NodeBuilder.h"

// The leaves that test the situation and change nothing. Each succeeds or fails at once.
namespace Combat::BehaviorTree {

// About the ship itself.
Node Create(const GameDatabase::BehaviorTreeNode_HasEnoughEnergy&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_IsLowOnHp&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_EnginePropulsionForce&, NodeBuilder&);
// Succeeds once the time since the last input is longer than the record's cooldown.
Node Create(const GameDatabase::BehaviorTreeNode_IsNotControledByPlayer&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_HasIncomingThreat&, NodeBuilder&);
// Keeps its own timer, so two of these in one tree count separately.
Node Create(const GameDatabase::BehaviorTreeNode_Wait&, NodeBuilder&);

// About its targets.
Node Create(const GameDatabase::BehaviorTreeNode_HasMainTarget&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_HasAdditionalTargets&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_MainTargetIsAlly&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_MainTargetIsEnemy&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_MainTargetLowHp&, NodeBuilder&);
// Measures with the selected weapons, so the answer can change with the selection.
Node Create(const GameDatabase::BehaviorTreeNode_MainTargetWithinAttackRange&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_TargetDistance&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_IsFasterThanTarget&, NodeBuilder&);
// Compares the longest range among all the ship's weapons with the target's attack radius.
Node Create(const GameDatabase::BehaviorTreeNode_HasLongerAttackRange&, NodeBuilder&);

// About its mother ship.
Node Create(const GameDatabase::BehaviorTreeNode_HasMothership&, NodeBuilder&);
// Retreated and destroyed are told apart by the mother ship's unit state, so at most one of the
// two succeeds.
Node Create(const GameDatabase::BehaviorTreeNode_MotherShipRetreated&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_MotherShipDestroyed&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_MothershipLowHp&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_MothershipLowEnergy&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_MothershipLowShield&, NodeBuilder&);
// Becomes a constant failure if neither the record nor the builder's settings give a positive
// range.
Node Create(const GameDatabase::BehaviorTreeNode_MothershipDistanceExceeded&, NodeBuilder&);

} // namespace Combat::BehaviorTree
