/*
 * When its hit points are gone, a segment turns off its collider and shows no life, but it keeps
 * its joint, so the links behind it still hang on.
 */
#include "combat/objects/tails/WormSegment.h"

#include "combat/objects/TakeHit.h"
#include "combat/ships/DamageIndicator.h"
#include "combat/units/Scene.h"
#include "combat/views/View.h"
#include "engine/physics/Joint.h"

#include <cmath>

namespace Combat {

WormSegment::WormSegment(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view,
                         float hitPoints)
    : TailSegment(owner, std::move(body), std::move(view)),
      _hitPoints(hitPoints) {}

void WormSegment::SetDamageIndicator(std::shared_ptr<DamageIndicator> indicator, bool isOwner) {
    _indicator = std::move(indicator);
    _ownsIndicator = isOwner;
}

void WormSegment::Affect(const Impact& impact, Unit*) {
    if (_isBlown) return;
    // The total goes in as one kind of damage, so that the tail shows one number and not one for
    // each kind.
    if (_indicator) _indicator->ApplyDamage({.ShieldDamage = impact.GetTotalDamage()});
    if (!TakeHit(impact, Body(), _hitPoints, ImpulseFactor)) return;

    _isBlown = true;
    Collider()->SetEnabled(false);
    Triggers().Invoke(ConditionType::OnDestroy);
}

bool WormSegment::IsInPlace() const {
    if (!_joint) return false;
    // Lengths are in the segment's own scale. With a rest length of 2, anything from 1 to 3 is in
    // place.
    const float restLength = DistanceBehindParent();
    const float length = _joint->Distance() / Body().Scale();
    return std::abs(length - restLength) <= restLength / 2 && std::abs(_joint->Angle()) <= BrokenAngle;
}

void WormSegment::OnUpdatePhysics(float elapsedTime) {
    if (!FollowOwner()) return;
    // A blown segment still does this, because the indicator also serves the rest of the tail.
    if (_ownsIndicator) _indicator->Update(elapsedTime);
    RemoveDrift(elapsedTime);
}

void WormSegment::OnUpdateView(float) {
    View()->Life = _isBlown ? 0 : 1;
}

void WormSegment::OnDispose() {
    // What has not been shown yet must come out before the pointer is dropped.
    if (_ownsIndicator && !Scene().IsClosing()) _indicator->ShowRest();
    _indicator = nullptr;
    TailSegment::OnDispose();
}

} // namespace Combat
