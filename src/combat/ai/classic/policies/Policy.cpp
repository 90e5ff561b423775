/*
 * Holds what the policies of one step share, and lets a policy's condition choose between its two
 * actions.
 */
#include "combat/ai/classic/policies/Policy.h"

#include "combat/ships/Ship.h"

namespace Combat::Classic {

// UnusedEnergy starts at the ship's whole energy, so the reservations of one step don't carry over
// into a new context.
Context::Context(Combat::Ship& ship, const Combat::Ship* enemy, const TargetList* targets, const ThreatList* threats,
                 float currentTime)
    : Ship(ship),
      Enemy(enemy),
      Targets(targets),
      Threats(threats),
      CurrentTime(currentTime),
      UnusedEnergy(ship.Stats().Energy.Value()) {}

void Policy::Perform(Context& context, ShipControls& controls) const {
    if (Condition(context))
        Action(context, controls);
    else if (OppositeAction)
        OppositeAction(context, controls);
}

} // namespace Combat::Classic
