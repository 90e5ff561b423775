/*
 * Searches a circle around the unit in each step and reports the valid units found there. Since a
 * search has no begin or end of contact, it compares the results with those of the step before.
 */
#include "combat/collision/colliders/CircleCollider.h"

#include "combat/collision/colliders/CommonCollider.h"
#include "combat/units/Scene.h"

namespace Combat {

void CircleCollider::UpdatePhysics(float elapsedTime) {
    constexpr std::size_t MostOverlaps = 32;

    // The last results become the previous ones, so one step while disabled is enough to make
    // everything new again.
    _previous.swap(_current);
    _current.clear();
    if (MaxRange() <= 0 || !Enabled()) {
        _activeCollision = nullptr;
        return;
    }

    _unit.Scene().Physics().FindInCircle(_unit.Body().WorldPosition(), MaxRange(), _unit.Type().CollisionMask(),
                                         _found);
    if (_found.size() > MostOverlaps) _found.resize(MostOverlaps);
    for (const auto* hitbox : _found) {
        auto& other = UnitOf(*hitbox);
        if (!IsValid(other)) continue;
        _activeCollision = _lastCollision = _current.emplace_back(Share(&other));
        _lastContactPoint = other.Body().WorldPosition();
        const bool isNew = std::ranges::find(_previous, _activeCollision) == _previous.end();
        ProcessCollision(_unit, other, CollisionData::FromObjects(_unit, other, _lastContactPoint, isNew, elapsedTime));
    }
}

} // namespace Combat
