#include "world/quests/nodes/BranchNode.h"

namespace Quests {

std::string BranchNode::GetRequirementsText(const Services::Localization& texts) const {
    std::string lines;
    for (const auto& transition : _transitions)
        if (const auto text = transition.Requirements.GetDescription(texts); !text.empty())
            lines += (lines.empty() ? "" : "\n") + text;
    return lines;
}

// Where there are several ways on, a level only lets players pass who have gone ahead. It is no place to send them.
std::vector<int> BranchNode::Beacons() const {
    const bool isOnlyWay = _transitions.size() == 1;
    std::vector<int> stars;
    for (const auto& transition : _transitions) {
        const auto& goal = transition.Requirements;
        if (goal.BeaconPosition >= 0 && (isOnlyWay || !goal.IsAnyStarOfLevel)) stars.push_back(goal.BeaconPosition);
    }
    return stars;
}

const Transition* BranchNode::FirstOpenTransition() const {
    for (const auto& transition : _transitions)
        if (transition.Requirements.IsMet()) return &transition;
    return nullptr;
}

} // namespace Quests
