#pragma once

#include "combat/Forward.h"

#include <functional>
#include <memory>

namespace Combat {
class ShipControls;
class TargetList;
class ThreatList;
} // namespace Combat

// The pilots of ships that have no behaviour tree. Each follows a list of policies, which is called a strategy.
namespace Combat::Classic {

// What the policies of one step know. The enemy and the two lists may be null.
struct Context {
    Context(Combat::Ship& ship, const Combat::Ship* enemy, const TargetList* targets, const ThreatList* threats,
            float currentTime);

    Combat::Ship& Ship;
    const Combat::Ship* Enemy;
    const TargetList* Targets;
    const ThreatList* Threats;
    float CurrentTime;  // by the pilot's own clock
    float UnusedEnergy; // the ship's energy, less what earlier policies of this step have reserved
};

using Condition = std::function<bool(const Context&)>;
using Action = std::function<void(Context&, ShipControls&)>;

// A value that several conditions and actions of one strategy share from step to step.
template <class Value> using State = std::shared_ptr<Value>;

// One rule of a pilot: what it does while a condition holds, and perhaps what it does otherwise.
struct Policy {
    Classic::Condition Condition;
    Classic::Action Action;
    Classic::Action OppositeAction;

    void Perform(Context& context, ShipControls& controls) const;
};

} // namespace Combat::Classic
