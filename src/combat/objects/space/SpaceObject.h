#pragma once

#include "combat/units/Unit.h"

namespace Combat {

// Scenery that nothing can damage: a planet, a crater, a gas cloud. Its triggers get `OnActivate` from every contact
// that activates it, as one with the player's ship does for a place to dock at.
class SpaceObject : public Unit {
public:
    using Unit::Unit;

    void OnCollision(Impact& impact, Unit&, const CollisionData&) override {
        if (Contains(impact.Effects, CollisionEffect::Activate)) Triggers().Invoke(ConditionType::OnActivate);
    }
};

} // namespace Combat
