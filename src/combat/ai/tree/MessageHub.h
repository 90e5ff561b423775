#pragma once

#include "combat/ai/tree/IdentifiersMap.h"
#include "combat/Forward.h"

#include <memory>
#include <string>
#include <vector>

namespace Combat::BehaviorTree {

// Carries named messages between the trees of allied ships in one battle.
class MessageHub {
public:
    struct Inbox {
        const Ship& Receiver;
        std::shared_ptr<Ship> Sender; // of the latest message, until the receiver takes it
    };

    std::size_t GetMessageId(const std::string& name) { return _messageIds.IdOf(name); }

    // The subscription lasts for as long as the caller keeps the inbox, which must not outlive the receiver.
    std::shared_ptr<Inbox> Subscribe(std::size_t id, const Ship& receiver);
    // It reaches the sender's active allies at once, and answers whether there was one that listens.
    bool TrySendMessage(std::size_t id, Ship& sender);

private:
    IdentifiersMap _messageIds;
    std::vector<std::vector<std::weak_ptr<Inbox>>> _inboxes; // by message id
};

} // namespace Combat::BehaviorTree
