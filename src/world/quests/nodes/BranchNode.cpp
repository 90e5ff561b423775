#include "world/quests/nodes/BranchNode.h"

namespace Quests {

std::string BranchNode::GetRequirementsText(const Services::Localization& texts) const {
    std::string lines;
    for (const auto& transition : _transitions)
        if (const auto text = transition.Requirements.GetDescription(texts); !text.empty())
            lines += (lines.empty() ? "" : "\n") + text;
    return lines;
}

std::vector<int> BranchNode::Beacons() const {
    std::vector<int> stars;
    for (const auto& transition : _transitions)
        if (const int star = transition.Requirements.BeaconPosition; star >= 0) stars.push_back(star);
    return stars;
}

const Transition* BranchNode::FirstOpenTransition() const {
    for (const auto& transition : _transitions)
        if (transition.Requirements.IsMet()) return &transition;
    return nullptr;
}

} // namespace Quests
