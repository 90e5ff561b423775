#pragma once

#include "combat/ai/classic/policies/Policy.h"

#include <utility>
#include <vector>

namespace Combat::Classic {

// The policies of one ship against one enemy. All are performed in every step. The first thrust and the first course
// win, so their order is their priority.
class Strategy {
public:
    // Every policy that waits for energy sets and reads this one flag.
    State<bool> IsRecharging = std::make_shared<bool>(false);

    void AddPolicy(Condition condition, Action action, Action oppositeAction = nullptr) {
        _policies.push_back({std::move(condition), std::move(action), std::move(oppositeAction)});
    }
    void Apply(Context context, ShipControls& controls) const {
        for (const auto& policy : _policies) policy.Perform(context, controls);
    }

private:
    std::vector<Policy> _policies;
};

} // namespace Combat::Classic
