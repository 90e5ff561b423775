#pragma once

#include "combat/ai/tree/AiSettings.h"
#include "combat/ai/tree/IdentifiersMap.h"
#include "combat/ai/tree/Node.h"
#include "combat/Forward.h"
#include "database/records/BehaviorTrees.h"

#include <vector>

namespace Services {
class Localization;
}

namespace Combat::BehaviorTree {

class MessageHub;
class ShipWeaponList;

// Turns the records of a tree into the nodes of one ship. What depends only on the ship is decided here, once: a node
// whose requirement or whose device the ship lacks becomes a constant failure, and constants are folded away.
//
// Each kind of record has an overload of `Create` in `nodes/`.
class NodeBuilder {
public:
    // A mod's tree may overflow the stack, or double with each level of subtrees. No sound tree comes near these.
    static constexpr int MaxDepth = 500;
    static constexpr int MaxNodes = 50'000;

    NodeBuilder(Combat::Ship& ship, const ShipWeaponList& weapons, AiSettings settings, MessageHub& messages,
                const Services::Localization& localization);

    // They throw for a tree that is malformed or too large, and the builder is of no more use then.
    Node Build(const GameDatabase::BehaviorTreeModel& tree);
    Node Build(const GameDatabase::BehaviorTreeNode* record);

    // The first tree that was met inside itself. There it was built as a failure.
    const GameDatabase::BehaviorTreeModel* RecursiveTree() const { return _recursiveTree; }

    Combat::Ship& Ship;
    const ShipWeaponList& Weapons;
    const AiSettings Settings;
    MessageHub& Messages;
    const Services::Localization& Localization;
    IdentifiersMap Names; // Flags and saved targets share one numbering, subtrees included.

private:
    std::vector<const GameDatabase::BehaviorTreeModel*> _openTrees;
    const GameDatabase::BehaviorTreeModel* _recursiveTree = nullptr;
    int _depth = 0;
    int _nodeCount = 0;
};

} // namespace Combat::BehaviorTree
