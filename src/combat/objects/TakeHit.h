#pragma once

#include "combat/collision/Impact.h"

namespace Combat {

// Pushes and damages a simple object, which has no resistances, and answers whether that destroys it.
// With exactly 0 hit points it lives on.
inline bool TakeHit(const Impact& impact, Body& body, float& hitPoints, float impulseFactor = 1) {
    impact.ApplyImpulse(body, impulseFactor);
    hitPoints -= impact.GetTotalDamage();
    return hitPoints < 0 || Contains(impact.Effects, CollisionEffect::Destroy);
}

} // namespace Combat
