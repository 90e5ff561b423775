#pragma once

#include "services/text/Localization.h"
#include "world/quests/nodes/BranchNode.h"

namespace Quests {

// Takes the first way that is open. Without a default it waits for one, so a condition is a switch with a single way.
class SwitchNode : public BranchNode {
public:
    SwitchNode(std::string description, std::vector<Transition> transitions, Target defaultNode)
        : BranchNode(std::move(transitions)),
          _description(std::move(description)),
          _defaultNode(defaultNode) {}

    std::string GetRequirementsText(const Services::Localization& texts) const override {
        return _description.empty() ? BranchNode::GetRequirementsText(texts) : texts.GetString(_description);
    }

    Target TryProceed() override {
        const auto* open = FirstOpenTransition();
        return open ? open->TargetNode : _defaultNode;
    }
    Target TryProcessEvent(const QuestEvent&) override { return TryProceed(); }

private:
    std::string _description;
    Target _defaultNode;
};

} // namespace Quests
