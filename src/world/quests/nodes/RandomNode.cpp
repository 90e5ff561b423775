#include "world/quests/nodes/RandomNode.h"

#include "common/math/Random.h"
#include "common/math/Wrap.h"
#include "world/quests/WeightedChoice.h"

namespace Quests {

Node::Target RandomNode::TryProceed() {
    std::vector<Transition> open;
    for (const auto& transition : _transitions)
        if (transition.Requirements.IsMet()) open.push_back(transition);
    if (open.empty()) return _defaultNode;

    const auto target = Draw(open);
    if (target) _seed = Common::Wrap(std::int64_t(_seed) + 1);
    return target;
}

Node::Target RandomNode::Draw(const std::vector<Transition>& open) const {
    Common::Random random(_seed);
    if (TotalWeight(open) < SmallestWeight) return Common::RandomElement(open, random).TargetNode;
    const auto* chosen = ChooseByWeight(open, random.NextFloat());
    return chosen ? chosen->TargetNode : _defaultNode;
}

} // namespace Quests
