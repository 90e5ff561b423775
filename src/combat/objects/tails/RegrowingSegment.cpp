/*
 * Each link owns the next, grows it on a timer and passes damage down to it. A hit goes from
 * Affect to TryDealDamage, which runs to the tip and back. Destroying a link cuts off the one
 * behind, and that piece counts down to its own end. UpdateChildren of the link ahead notices the
 * loss and starts the wait for a new one.
 */
#include "combat/objects/tails/RegrowingSegment.h"

#include "combat/ships/Ship.h"
#include "combat/views/View.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Combat {

namespace {
constexpr int FixedSegments = 2;
constexpr float FirstGrowthTime = 0.05f;
constexpr float RegrowthTime = 0.5f;
constexpr float SelfDestructDelay = 5;
constexpr float TearRecoveryRate = 5; // Recent damage fades by this many times the hit points in a second.
} // namespace

RegrowingSegment::RegrowingSegment(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view,
                                   Plan plan, int index, bool isRespawn)
    : TailSegment(owner, std::move(body), std::move(view)),
      _plan(std::move(plan)),
      _index(index),
      _hasGrownBefore(isRespawn),
      _timeToSpawn(isRespawn ? RegrowthTime : FirstGrowthTime) {}

int RegrowingSegment::Length() const {
    int length = 0;
    for (const auto* segment = this; segment; segment = segment->NextSegment())
        if (!segment->IsFixed() || segment->_hitPoints > 0) ++length;
    return length;
}

bool RegrowingSegment::IsFixed() const {
    return _index <= FixedSegments;
}

void RegrowingSegment::Destroy() {
    if (const auto next = std::exchange(_next, nullptr)) {
        next->CutJoint();
        next->InitiateSelfDestruct();
    }
    Explode();
}

void RegrowingSegment::InitiateSelfDestruct() {
    for (auto* segment = this; segment && !segment->IsSelfDestructing(); segment = segment->NextSegment())
        segment->_timeToSelfDestruct = SelfDestructDelay;
}

void RegrowingSegment::Affect(const Impact& impact, Unit* source) {
    impact.ApplyImpulse(Body(), ImpulseFactor);
    float damage = impact.GetTotalDamage();

    if (IsFixed()) {
        if (!TryDealDamage(damage) && IsAttached()) Owner()->Affect({.KineticDamage = damage}, source);
        return;
    }

    // The whole hit counts here, even if links behind soak it up. With 100 hit points the count
    // fades by 500 a second: two hits of 60 tear the link off when 0.02 seconds apart (50 + 60),
    // but not when 0.1 apart (10 + 60).
    _recentDamage += damage;
    if (_recentDamage > _plan.HitPoints || Contains(impact.Effects, CollisionEffect::Destroy))
        Destroy();
    else
        TryDealDamage(damage);
}

bool RegrowingSegment::TryDealDamage(float& damage) {
    if (damage <= 0) return true;

    if (IsSelfDestructing()) {
        _hitPoints -= damage;
        if (_hitPoints <= 0) Destroy();
        return true;
    }

    // The tip pays first. If links 3 to 5 have 10 points each and link 2 is hit for 25, links 5
    // and 4 are destroyed and link 3 is left with 5.
    if (auto* next = NextSegment(); next && next->TryDealDamage(damage)) return true;
    if (_hitPoints <= 0) return false;

    if (_hitPoints > damage) {
        // A hit that the link survives puts off new growth, so a tip under steady fire doesn't
        // lengthen the tail.
        _timeToSpawn = _plan.RespawnCooldown;
        _hitPoints -= std::exchange(damage, 0.0f);
        return true;
    }

    damage -= _hitPoints;
    if (!IsFixed() || !IsAttached()) Destroy();
    return false;
}

bool RegrowingSegment::IsInPlace() const {
    constexpr float SquaredReachPerScale = 5;
    constexpr float Slack = 1.25f;

    // The links of a large ship lie further apart than the usual limit, even at rest.
    const auto& parent = _parent->Body();
    const float reach = Slack * std::max(1.0f, _hinge.ParentOffset + _hinge.Offset) * parent.Scale();
    // The limit is a squared distance. For a parent of scale 2, a segment of 1.9 and offsets
    // adding up to 1.5, the reach is 3.75, and its square of about 14.06 beats 9.5.
    const float limit = std::max(SquaredReachPerScale * Body().Scale(), reach * reach);
    return SqrDistance(parent.Position(), Body().Position()) < limit &&
           std::abs(DeltaAngle(parent.Rotation(), Body().Rotation())) < BrokenAngle;
}

void RegrowingSegment::OnUpdatePhysics(float elapsedTime) {
    _recentDamage = std::max(_recentDamage - TearRecoveryRate * _plan.HitPoints * elapsedTime, 0.0f);

    if (IsSelfDestructing()) {
        _timeToSelfDestruct -= elapsedTime;
        if (!IsSelfDestructing()) Destroy();
        return;
    }

    if (!FollowOwner()) return;
    UpdateChildren(elapsedTime);
    RemoveDrift(elapsedTime);
}

void RegrowingSegment::UpdateChildren(float elapsedTime) {
    if (!_next) {
        _timeToSpawn -= elapsedTime;
        if (_timeToSpawn <= 0 && _index < _plan.Length) _next = _plan.Grow(*this, std::exchange(_hasGrownBefore, true));
    } else if (_next->State() == UnitState::Destroyed) {
        _next = nullptr;
        _timeToSpawn = _plan.RespawnCooldown;
    }
}

void RegrowingSegment::OnDispose() {
    // Neighbours hold each other through _next and _parent. Left in place, this ring of shared
    // pointers would keep them alive.
    _next = nullptr;
    TailSegment::OnDispose();
}

} // namespace Combat
