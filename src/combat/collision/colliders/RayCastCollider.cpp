/*
 * Casts a ray while the collider is enabled and turns what it meets into collisions.
 * `UpdatePhysics` skips the targets that aren't valid and hands the others to `ProcessHit`, which
 * keeps the active collision and reports the contact. A beam that doesn't pass through ends at its
 * first valid target, while one that does keeps its full range.
 */
#include "combat/collision/colliders/RayCastCollider.h"

#include "combat/collision/colliders/CommonCollider.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "combat/views/View.h"

namespace Combat {

void RayCastCollider::SetMaxRange(float range) {
    Collider::SetMaxRange(range);
    _isLengthStale = true;
}

void RayCastCollider::UpdatePhysics(float elapsedTime) {
    constexpr std::size_t MostHits = 8;

    // Forgetting the active collision makes the next contact count as new, even with the same
    // target.
    if (MaxRange() <= 0 || !Enabled()) {
        _activeCollision = nullptr;
        return;
    }

    const auto origin = _unit.Body().WorldPositionNoOffset();
    const auto direction = Direction(_unit.Body().WorldRotation());
    _unit.Scene().Physics().CastRay(origin, direction, MaxRange(), _unit.Type().CollisionMask(), _hits);
    // The hits come nearest first, so the cut must precede the reversal: of ten hits, the two
    // farthest are dropped.
    if (_hits.size() > MostHits) _hits.resize(MostHits);
    if (_passesThrough) std::ranges::reverse(_hits);

    bool hasHit = false;
    for (const auto& hit : _hits) {
        auto& target = UnitOf(*hit.Target);
        if (!IsValid(target)) continue;
        ProcessHit(target, origin + direction * hit.Distance, hit.Distance, elapsedTime, !std::exchange(hasHit, true));
        if (!_passesThrough) return;
    }
    if (!hasHit && std::exchange(_activeCollision, nullptr)) _isLengthStale = true;
    if (_isLengthStale) SetLength(MaxRange());
}

void RayCastCollider::ProcessHit(Combat::Unit& target, Vector2 point, float distance, float elapsedTime, bool isFirst) {
    if (!_passesThrough) {
        SetLength(distance);
        // The beam stops at its owner but reports no collision with it.
        if (&target == _unit.Owner()) {
            _activeCollision = nullptr;
            return;
        }
    }
    const bool isNew = isFirst && &target != _activeCollision.get();
    if (isFirst) {
        _activeCollision = _lastCollision = Share(&target);
        _lastContactPoint = point;
    }
    if (isNew || !OneHitOnly) ProcessCollision(_unit, target, {isNew, elapsedTime, {}, point});
}

void RayCastCollider::SetLength(float length) {
    if (auto* view = _unit.View()) view->Size = length;
    _unit.Body().SetOffset(length);
    _isLengthStale = false;
}

} // namespace Combat
