#include "combat/ai/tree/nodes/Composites.h"

#include "combat/ai/tree/Context.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

namespace Combat::BehaviorTree {

using namespace GameDatabase;
using enum NodeState;

namespace {

using Nodes = std::vector<Node>;

// A constant child in the state `neutral` changes nothing and is dropped. No child behind one in the state `last` would
// ever run, so none is built.
template <class Evaluate>
Node Fold(const BehaviorNodeList& list, NodeBuilder& builder, NodeState neutral, std::optional<NodeState> last,
          Evaluate evaluate) {
    Nodes children;
    for (const auto& record : list.Nodes) {
        Node child = builder.Build(&record);
        const auto constant = child.Constant();
        if (constant != neutral) children.push_back(std::move(child));
        if (last && constant == last) break;
    }

    if (children.empty()) return neutral;
    if (children.size() == 1) return std::move(children.front());
    return [children = std::move(children), evaluate](Context& context) mutable { return evaluate(children, context); };
}

// The result of the first child that answers anything else than `Skipped`.
template <NodeState Skipped> NodeState FirstOtherThan(Nodes& children, Context& context) {
    for (auto& child : children)
        if (const NodeState result = child.Evaluate(context); result != Skipped) return result;
    return Skipped;
}

NodeState Invert(NodeState state) {
    return state == Running ? Running : SuccessIf(state == Failure);
}

bool IsConditionMet(NodeExecutionMode mode, NodeState result) {
    switch (mode) {
    case NodeExecutionMode::UntilSucceeds: return result == Success;
    case NodeExecutionMode::UntilFails: return result == Failure;
    case NodeExecutionMode::UntilFinishes: return result != Running;
    case NodeExecutionMode::OneTime: return true;
    case NodeExecutionMode::Infinitely: break;
    }
    return false;
}

// A constant child needs no decorator if it never meets the mode, or if the decorator would answer the same anyway.
bool NeedsDecorator(const Node& child, NodeExecutionMode mode, NodeState replacement) {
    const auto constant = child.Constant();
    return !constant || (IsConditionMet(mode, *constant) && *constant != replacement);
}

// Tries its children in a random order, and keeps to the first that doesn't fail until the cooldown is over.
class RandomSelector {
public:
    RandomSelector(Nodes children, float cooldown) : _children(std::move(children)), _cooldown(cooldown) {}

    NodeState operator()(Context& context) {
        _elapsedTime += context.DeltaTime;
        if (_elapsedTime < _cooldown)
            return _selected < _children.size() ? _children[_selected].Evaluate(context) : Failure;

        _elapsedTime = 0;
        Common::Shuffle(_children, context.Ship.Scene().Random());
        for (_selected = 0; _selected < _children.size(); ++_selected)
            if (const NodeState result = _children[_selected].Evaluate(context); result != Failure) return result;
        return Failure;
    }

private:
    Nodes _children;
    float _cooldown;
    float _elapsedTime = _cooldown; // It counts only the ticks in which the node is evaluated.
    std::size_t _selected = 0;      // past the end when all have failed
};

} // namespace

Node Create(const BehaviorTreeNode_Success&, NodeBuilder&) {
    return Success;
}

Node Create(const BehaviorTreeNode_Failure&, NodeBuilder&) {
    return Failure;
}

Node Create(const BehaviorTreeNode_SubTree& record, NodeBuilder& builder) {
    if (!record.BehaviourTree) return Failure;
    return builder.Build(*record.BehaviourTree);
}

Node Create(const BehaviorTreeNode_Selector& record, NodeBuilder& builder) {
    return Fold(record, builder, Failure, Success, FirstOtherThan<Failure>);
}

Node Create(const BehaviorTreeNode_Sequence& record, NodeBuilder& builder) {
    return Fold(record, builder, Success, Failure, FirstOtherThan<Success>);
}

// It runs all children, and answers the best of their results.
Node Create(const BehaviorTreeNode_Parallel& record, NodeBuilder& builder) {
    return Fold(record, builder, Failure, std::nullopt, [](Nodes& children, Context& context) {
        NodeState best = Failure;
        for (auto& child : children) {
            const NodeState result = child.Evaluate(context);
            if (result != Failure && best != Success) best = result;
        }
        return best;
    });
}

// A sequence that doesn't wait for a running child.
Node Create(const BehaviorTreeNode_ParallelSequence& record, NodeBuilder& builder) {
    return Fold(record, builder, Success, Failure, [](Nodes& children, Context& context) {
        NodeState worst = Success;
        for (auto& child : children) {
            const NodeState result = child.Evaluate(context);
            if (result == Failure) return Failure;
            if (result == Running) worst = Running;
        }
        return worst;
    });
}

Node Create(const BehaviorTreeNode_RandomSelector& record, NodeBuilder& builder) {
    Nodes children;
    for (const auto& child : record.Nodes) children.push_back(builder.Build(&child));

    if (children.empty()) return Failure;
    if (children.size() == 1) return std::move(children.front());
    return RandomSelector(std::move(children), record.Cooldown);
}

Node Create(const BehaviorTreeNode_IfThenElse& record, NodeBuilder& builder) {
    if (record.Nodes.size() != 3) throw std::runtime_error("IfThenElse node requires 3 child nodes");
    const auto buildChild = [&](int index) { return builder.Build(&record.Nodes[index]); };

    Node condition = buildChild(0);
    if (condition.Constant() == Running) return Running;
    if (condition.Constant()) return buildChild(condition.Constant() == Success ? 1 : 2);

    Node onSuccess = buildChild(1);
    Node onFailure = buildChild(2);
    return [condition = std::move(condition), onSuccess = std::move(onSuccess),
            onFailure = std::move(onFailure)](Context& context) mutable {
        const NodeState result = condition.Evaluate(context);
        return result == Running ? Running : (result == Success ? onSuccess : onFailure).Evaluate(context);
    };
}

Node Create(const BehaviorTreeNode_Invertor& record, NodeBuilder& builder) {
    Node child = builder.Build(record.Node.get());
    if (const auto constant = child.Constant()) return Invert(*constant);
    return [child = std::move(child)](Context& context) mutable { return Invert(child.Evaluate(context)); };
}

// Once its child has met the mode, it answers the record's result in the child's place for a while.
Node Create(const BehaviorTreeNode_Cooldown& record, NodeBuilder& builder) {
    Node child = builder.Build(record.Node.get());
    if (!NeedsDecorator(child, record.ExecutionMode, SuccessIf(record.Result))) return child;

    return [&record, child = std::move(child), startTime = -record.Cooldown](Context& context) mutable {
        if (context.Time - startTime < record.Cooldown) return SuccessIf(record.Result);
        const NodeState result = child.Evaluate(context);
        if (IsConditionMet(record.ExecutionMode, result)) startTime = context.Time;
        return result;
    };
}

// The same for good. In the endless mode the child runs on, and only its result is replaced.
Node Create(const BehaviorTreeNode_Execute& record, NodeBuilder& builder) {
    Node child = builder.Build(record.Node.get());
    if (!NeedsDecorator(child, record.ExecutionMode, SuccessIf(record.Result))) return child;

    return [&record, child = std::move(child), isCompleted = false](Context& context) mutable {
        if (isCompleted) return SuccessIf(record.Result);
        const NodeState result = child.Evaluate(context);
        if (record.ExecutionMode == NodeExecutionMode::Infinitely) return SuccessIf(record.Result);
        isCompleted = IsConditionMet(record.ExecutionMode, result);
        return result;
    };
}

Node Create(const BehaviorTreeNode_PreserveTarget& record, NodeBuilder& builder) {
    Node child = builder.Build(record.Node.get());
    if (child.Constant()) return child;

    return [child = std::move(child)](Context& context) mutable {
        auto target = context.TargetShip;
        const NodeState result = child.Evaluate(context);
        context.TargetShip = std::move(target);
        return result;
    };
}

} // namespace Combat::BehaviorTree
