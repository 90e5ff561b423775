#include "combat/ai/tree/MessageHub.h"

#include "combat/ships/Ship.h"

namespace Combat::BehaviorTree {

std::shared_ptr<MessageHub::Inbox> MessageHub::Subscribe(std::size_t id, const Ship& receiver) {
    if (id >= _inboxes.size()) _inboxes.resize(id + 1);
    std::erase_if(_inboxes[id], [](const auto& inbox) { return inbox.expired(); });

    auto inbox = std::make_shared<Inbox>(Inbox{receiver, nullptr});
    _inboxes[id].push_back(inbox);
    return inbox;
}

bool MessageHub::TrySendMessage(std::size_t id, Ship& sender) {
    if (id >= _inboxes.size()) return false;

    bool isDelivered = false;
    for (const auto& subscription : _inboxes[id]) {
        const auto inbox = subscription.lock();
        if (!inbox || !inbox->Receiver.IsActive()) continue;
        if (&inbox->Receiver == &sender || !IsAlly(inbox->Receiver, sender)) continue;
        inbox->Sender = Share(&sender);
        isDelivered = true;
    }
    return isDelivered;
}

} // namespace Combat::BehaviorTree
