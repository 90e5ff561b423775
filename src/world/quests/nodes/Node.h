#pragma once

#include "database/Types.h"
#include "world/quests/QuestStatus.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Services {
class Localization;
}

namespace Quests {

class QuestActionProcessor;
struct QuestEvent;

using GameDatabase::NodeId;

// One step of a quest. Nothing of a node is saved: after a load the quest's active node starts afresh.
class Node {
public:
    using Target = std::optional<NodeId>; // none: the quest stays at this node

    virtual ~Node() = default;

    virtual QuestStatus Status() const { return QuestStatus::InProgress; }
    virtual std::string GetRequirementsText(const Services::Localization&) const { return ""; } // for the quest log
    virtual std::vector<int> Beacons() const { return {}; }                                     // the stars to fly to

    virtual bool Interrupts() const { return false; } // Its action takes the map away from the player for a while.

    virtual void Initialize() {} // The node has become the active one.
    virtual Target TryProceed() { return {}; }
    virtual Target TryProcessEvent(const QuestEvent&) { return {}; }
    virtual bool TryInvokeAction(QuestActionProcessor&) { return false; }
    virtual bool TryReopen() { return false; } // A dialog that had no open answer has one now.

protected:
    static QuestStatus Waiting(bool isActionRequired) {
        return isActionRequired ? QuestStatus::ActionRequired : QuestStatus::InProgress;
    }
};

using Nodes = std::map<NodeId, std::unique_ptr<Node>>;

} // namespace Quests
