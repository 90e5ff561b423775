/*
 * Filters contacts for colliders: without a source, every active unit passes.
 */
#include "combat/collision/colliders/Collider.h"

#include "combat/ships/Ship.h"

namespace Combat {

bool Collider::IsValid(const Combat::Unit& other) const {
    return other.IsActive() && (!Source || (&other != Source.get() && other.Owner() != Source.get()));
}

} // namespace Combat
