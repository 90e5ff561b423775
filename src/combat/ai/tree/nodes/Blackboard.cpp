/*
 * Stores and recalls flags and targets for a behavior tree, and passes messages to allies, the
 * player and the log. Names become ids once, while the tree is built, so the closures look nothing
 * up by name. One node's outcome reaches the next through the Context, which holds the current
 * target, the last sender and the time of the last text. A record or hub captured by reference has
 * to outlive its node.
 */
#include "combat/ai/tree/nodes/Blackboard.h"

#include "combat/ai/tree/Context.h"
#include "combat/ai/tree/MessageHub.h"
#include "combat/ships/Ship.h"
#include "common/Trace.h"
#include "services/text/Localization.h"

#include <memory>
#include <utility>

namespace Combat::BehaviorTree {

using namespace GameDatabase;

namespace {

// In the unit of context.Time. The time of the last text is kept in the Context, so nodes
// evaluated with the same one share this pause.
constexpr float TextMessageInterval = 0.5f;

} // namespace

Node Create(const BehaviorTreeNode_SetValue& record, NodeBuilder& builder) {
    return [&record, id = builder.Names.IdOf(record.Name)](Context& context) {
        return context.TrySetValue(id, record.Value);
    };
}

Node Create(const BehaviorTreeNode_GetValue& record, NodeBuilder& builder) {
    return [id = builder.Names.IdOf(record.Name)](Context& context) { return context.GetValue(id); };
}

Node Create(const BehaviorTreeNode_SaveTarget& record, NodeBuilder& builder) {
    return [id = builder.Names.IdOf(record.Name)](Context& context) {
        return context.TrySaveTarget(id, context.TargetShip);
    };
}

Node Create(const BehaviorTreeNode_LoadTarget& record, NodeBuilder& builder) {
    return [id = builder.Names.IdOf(record.Name)](Context& context) {
        // Overwrites the current target even when the load yields null; the node then fails and
        // leaves no target behind.
        context.TargetShip = context.LoadTarget(id);
        return context.TargetShip != nullptr;
    };
}

Node Create(const BehaviorTreeNode_HasSavedTarget& record, NodeBuilder& builder) {
    return [id = builder.Names.IdOf(record.Name)](Context& context) { return context.LoadTarget(id) != nullptr; };
}

Node Create(const BehaviorTreeNode_ForgetSavedTarget& record, NodeBuilder& builder) {
    return [id = builder.Names.IdOf(record.Name)](Context& context) {
        // Saving null is what clears the entry. The result is dropped, so the node succeeds either
        // way.
        context.TrySaveTarget(id, nullptr);
        return NodeState::Success;
    };
}

Node Create(const BehaviorTreeNode_SendMessage& record, NodeBuilder& builder) {
    return [&hub = builder.Messages, id = builder.Messages.GetMessageId(record.Name)](Context& context) {
        return hub.TrySendMessage(id, context.Ship);
    };
}

// It listens from its first evaluation on, and succeeds once for the latest message since the last one.
Node Create(const BehaviorTreeNode_MessageReceived& record, NodeBuilder& builder) {
    return [&hub = builder.Messages, id = builder.Messages.GetMessageId(record.Name),
            inbox = std::shared_ptr<MessageHub::Inbox>()](Context& context) mutable {
        if (!inbox) inbox = hub.Subscribe(id, context.Ship);
        if (!inbox->Sender) return false;
        // The sender goes to the Context for later nodes, and the emptied inbox makes the next
        // evaluations fail until another message comes.
        context.LastMessageSender = std::exchange(inbox->Sender, nullptr);
        return true;
    };
}

// It runs while it waits for the ship's previous text.
Node Create(const BehaviorTreeNode_ShowMessage& record, NodeBuilder& builder) {
    return [&record, text = builder.Localization.Localize(record.Text)](Context& context) {
        // With the last text at 10.0, a tick at 10.3 answers Running and one at 10.5 goes through.
        if (context.Time - context.LastTextMessageTime < TextMessageInterval) return NodeState::Running;
        context.Ship.Broadcast(text, record.Color);
        context.LastTextMessageTime = context.Time;
        return NodeState::Success;
    };
}

Node Create(const BehaviorTreeNode_DebugLog& record, NodeBuilder&) {
    return [&record](Context&) {
        Common::Trace::LogError(record.Text);
        return NodeState::Success;
    };
}

} // namespace Combat::BehaviorTree
