#pragma once

#include <concepts>
#include <functional>
#include <optional>
#include <type_traits>
#include <utility>

namespace Combat::BehaviorTree {

class Context;

enum class NodeState { Running, Success, Failure };

constexpr NodeState SuccessIf(bool condition) {
    return condition ? NodeState::Success : NodeState::Failure;
}

// A node of the tree that flies one ship: a function that is evaluated once a tick, or a constant state, which the
// builder folds away. What a node remembers between ticks lives in its function's captures.
class Node {
public:
    Node(NodeState constant) : _constant(constant) {}

    // The function answers a state, or true for success and false for failure.
    template <std::invocable<Context&> Function> Node(Function function) {
        if constexpr (std::same_as<std::invoke_result_t<Function&, Context&>, bool>)
            _evaluate = [test = std::move(function)](Context& context) mutable { return SuccessIf(test(context)); };
        else
            _evaluate = std::move(function);
    }

    std::optional<NodeState> Constant() const { return _evaluate ? std::nullopt : std::optional(_constant); }
    NodeState Evaluate(Context& context) { return _evaluate ? _evaluate(context) : _constant; }

private:
    NodeState _constant = NodeState::Failure;
    std::function<NodeState(Context&)> _evaluate;
};

} // namespace Combat::BehaviorTree
