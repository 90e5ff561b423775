#pragma once

#include "services/text/Localization.h"
#include "world/quests/nodes/Node.h"

namespace Quests {

// An end of a quest. One that leaves the quest in progress stands for a story that is still to be continued.
class TerminalNode : public Node {
public:
    TerminalNode(int id, QuestStatus status) : _id(id), _status(status) {}

    QuestStatus Status() const override { return _status; }
    std::string GetRequirementsText(const Services::Localization& texts) const override {
        return IsFinished(_status) ? "[TerminalNode] - " + std::to_string(_id) : texts.GetString("$Quest_ComingSoon");
    }

private:
    int _id;
    QuestStatus _status;
};

} // namespace Quests
