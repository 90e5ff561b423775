#include "combat/ai/tree/NodeBuilder.h"

#include "combat/ai/tree/nodes/Actions.h"
#include "combat/ai/tree/nodes/Blackboard.h"
#include "combat/ai/tree/nodes/Composites.h"
#include "combat/ai/tree/nodes/Conditions.h"
#include "combat/ai/tree/nodes/Movement.h"
#include "combat/ai/tree/nodes/Targeting.h"
#include "combat/ai/tree/Requirements.h"

#include <algorithm>
#include <stdexcept>
#include <string>

namespace Combat::BehaviorTree {

NodeBuilder::NodeBuilder(Combat::Ship& ship, const ShipWeaponList& weapons, AiSettings settings, MessageHub& messages,
                         const Services::Localization& localization)
    : Ship(ship),
      Weapons(weapons),
      Settings(settings),
      Messages(messages),
      Localization(localization) {}

Node NodeBuilder::Build(const GameDatabase::BehaviorTreeModel& tree) {
    if (std::ranges::find(_openTrees, &tree) != _openTrees.end()) {
        if (!_recursiveTree) _recursiveTree = &tree;
        return NodeState::Failure;
    }
    _openTrees.push_back(&tree);
    Node root = Build(&tree.RootNode);
    _openTrees.pop_back();
    return root;
}

Node NodeBuilder::Build(const GameDatabase::BehaviorTreeNode* record) {
    if (++_nodeCount > MaxNodes) throw std::runtime_error("It has more than " + std::to_string(MaxNodes) + " nodes");
    if (_depth >= MaxDepth) throw std::runtime_error("It is more than " + std::to_string(MaxDepth) + " nodes deep");
    if (!record || !Meets(record->Requirement, Ship, Weapons, Settings.AiLevel)) return NodeState::Failure;

    ++_depth;
    Node node = record->Form.Visit([this](const auto& form) { return Create(form, *this); });
    --_depth;
    return node;
}

} // namespace Combat::BehaviorTree
