#pragma once

#include "combat/ai/tree/NodeBuilder.h"

// The leaves that act. One whose weapon or device the ship lacks is built as a constant failure.
namespace Combat::BehaviorTree {

// With weapons.
Node Create(const GameDatabase::BehaviorTreeNode_SelectWeapon&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_AttackMainTarget&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_AttackAdditionalTargets&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_AttackTurretTargets&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_SustainAim&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_ChargeWeapons&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_TrackControllableAmmo&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_HoldHarpoon&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_UseRecoil&, NodeBuilder&);

// With devices and drone bays.
Node Create(const GameDatabase::BehaviorTreeNode_ActivateDevice&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_DefendWithFronalShield&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_DetonateShip&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_SpawnDrones&, NodeBuilder&);

// On the ship itself.
Node Create(const GameDatabase::BehaviorTreeNode_RechargeEnergy&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_GoBerserk&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_MakeTargetMothership&, NodeBuilder&);
Node Create(const GameDatabase::BehaviorTreeNode_Vanish&, NodeBuilder&);

} // namespace Combat::BehaviorTree
