#pragma once

#include "world/quests/nodes/Node.h"

#include <functional>
#include <utility>

namespace Quests {

// Waits until the game lets it act, does one thing, and goes on.
class ActionNode : public Node {
public:
    using Action = std::function<void(QuestActionProcessor&)>;

    ActionNode(Action action, NodeId next, bool interrupts)
        : _action(std::move(action)),
          _next(next),
          _interrupts(interrupts) {}

    QuestStatus Status() const override { return Waiting(_isPending); }
    bool Interrupts() const override { return _interrupts; }

    void Initialize() override { _isPending = true; }
    Target TryProceed() override { return _isPending ? Target() : _next; }
    bool TryInvokeAction(QuestActionProcessor& processor) override {
        if (!std::exchange(_isPending, false)) return false;
        _action(processor);
        return true;
    }

private:
    Action _action;
    NodeId _next;
    bool _interrupts;
    bool _isPending = false;
};

} // namespace Quests
