#pragma once

#include "combat/ai/Controller.h"
#include "combat/ai/tree/Context.h"
#include "combat/ai/tree/Node.h"

namespace Combat {

// Flies a ship by a behaviour tree, which it evaluates from the root in every pass.
class BehaviorTreeController : public Controller {
public:
    BehaviorTreeController(Ship& ship, BehaviorTree::ShipWeaponList weapons, BehaviorTree::Node root);

    void Update(float deltaTime, const AiOptions& options) override;

    const BehaviorTree::Context& Blackboard() const { return _context; }
    BehaviorTree::NodeState LastResult() const { return _lastResult; }

private:
    BehaviorTree::Context _context;
    BehaviorTree::Node _root;
    BehaviorTree::NodeState _lastResult = BehaviorTree::NodeState::Failure;
};

} // namespace Combat
