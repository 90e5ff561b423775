#pragma once

#include "common/values/ResourceIds.h"
#include "world/quests/nodes/Node.h"
#include "world/quests/requirements/Requirement.h"
#include "world/quests/UserInteraction.h"

namespace Quests {

// A way out of a node, which is open while its requirements are met.
struct Transition {
    Requirement Requirements;
    NodeId TargetNode;
    float Weight = 0;       // of a random branch
    std::string ButtonText; // of an answer, as are the next two
    Common::SpriteId Icon;
    Quests::Severity Severity = Quests::Severity::Info;
};

// The base of the nodes that have several ways out. Their requirements are what the quest log and the map show.
class BranchNode : public Node {
public:
    std::string GetRequirementsText(const Services::Localization& texts) const override;
    std::vector<int> Beacons() const override;

protected:
    explicit BranchNode(std::vector<Transition> transitions) : _transitions(std::move(transitions)) {}

    const Transition* FirstOpenTransition() const;

    const std::vector<Transition> _transitions;
};

} // namespace Quests
