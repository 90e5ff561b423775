#pragma once

#include "world/quests/nodes/BranchNode.h"

namespace Quests {

// Draws one of the open ways by weight. What the weights lack to 1 is the chance of the default.
class RandomNode : public BranchNode {
public:
    RandomNode(std::string description, std::vector<Transition> transitions, Target defaultNode, int seed)
        : BranchNode(std::move(transitions)),
          _description(std::move(description)),
          _defaultNode(defaultNode),
          _seed(seed) {}

    std::string GetRequirementsText(const Services::Localization& texts) const override {
        return _description.empty() ? BranchNode::GetRequirementsText(texts) : _description;
    }

    Target TryProceed() override;
    Target TryProcessEvent(const QuestEvent&) override { return TryProceed(); }

private:
    Target Draw(const std::vector<Transition>& open) const;

    std::string _description;
    Target _defaultNode;
    int _seed; // It grows with every move, so that a quest that comes back draws anew.
};

} // namespace Quests
