/*
 * Ties a unit to a hitbox in the physics world and turns the contacts of that hitbox into calls of
 * `ProcessCollision`. `UpdatePhysics` puts the hitbox in place and stores the step's length, which
 * the contact handlers use afterwards. `OnContact` then sends each contact to one of three paths:
 * ended, solid or trigger. Solid contacts and triggers keep separate records of whom the unit
 * touches, and an ending contact clears both.
 */
#include "combat/collision/colliders/CommonCollider.h"

#include "combat/collision/Layers.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

using Phase = Engine::Contact::Phase;

namespace Combat {
namespace {

Engine::Hitbox::Options HitboxOptions(const Unit& unit, bool isSolid) {
    // A body without a rigid part gives null here, so its hitbox isn't solid even if the options
    // ask for it.
    auto* solid = isSolid ? unit.Body().Rigid() : nullptr;
    return {.Solid = solid, .IsFleeting = !solid && IsEnergy(unit.Class()), .Group = &unit.Body().Root()};
}

} // namespace

Unit& UnitOf(const Engine::Hitbox& hitbox) {
    // The cast is unchecked, so the owner must be a `CommonCollider`, as it is when the
    // constructor below passes `*this`.
    return static_cast<CommonCollider&>(hitbox.Owner()).Unit();
}

CommonCollider::CommonCollider(Combat::Unit& unit, ColliderOptions options)
    : Collider(unit),
      _isStatic(options.IsStatic),
      _hasPreciseHitPoint(options.PreciseHitPoint),
      _ignoresTriggerStay(options.IgnoreTriggerStay),
      _hitbox(unit.Scene().Physics(), *this, std::move(options.Figure), HitboxOptions(unit, options.IsSolid)) {
    // This gives the hitbox its layer and place at once, before the first step.
    UpdatePhysics(0);
}

void CommonCollider::SetEnabled(bool isEnabled) {
    Collider::SetEnabled(isEnabled);
    _hitbox.SetEnabled(isEnabled);
}

float CommonCollider::StuckTime() const {
    return Scene::StepLength * static_cast<float>(_stuckSteps);
}

void CommonCollider::FollowBody() {
    const auto& body = _unit.Body();
    _hitbox.Place({body.WorldPositionNoOffset(), Direction(body.WorldRotation()), body.WorldScale()});
}

void CommonCollider::UpdatePhysics(float elapsedTime) {
    _timeInterval = elapsedTime;
    _hitbox.SetLayer(_unit.Type().CollisionLayer()); // A captured drone changes sides.
    FollowBody();
}

void CommonCollider::OnContact(const Engine::Contact& contact) {
    auto& other = UnitOf(contact.Other);
    // Endings come before the validity test, because a unit that has become inactive must still be
    // forgotten.
    if (contact.When == Phase::End) return OnContactEnded(other);
    if (!IsValid(other)) return;
    if (contact.IsSolid)
        OnSolidContact(other, contact);
    else
        OnTrigger(other, contact.When == Phase::Begin);
}

void CommonCollider::OnContactEnded(const Combat::Unit& other) {
    if (_recentTrigger == &other) _recentTrigger = nullptr;
    if (_activeTrigger.get() == &other) _activeTrigger = nullptr;
    std::erase(_touched, &other);
    // The unit touched longest among those that remain takes over.
    if (_activeCollision.get() == &other) _activeCollision = _touched.empty() ? nullptr : Share(_touched.front());
}

void CommonCollider::OnTrigger(Combat::Unit& other, bool begins) {
    if (!begins && (OneHitOnly || _ignoresTriggerStay)) return;
    if (ShouldReplaceActiveTrigger(other)) _activeTrigger = Share(&other);
    // A second beginning by the unit that entered last, with no end between, isn't new. A
    // continuing contact leaves `_recentTrigger` alone, as the exchange is then skipped.
    const bool isNew = begins && std::exchange(_recentTrigger, &other) != &other;
    _lastContactPoint =
        _hasPreciseHitPoint ? _hitbox.ClosestPoint(other.Body().WorldPosition()) : _unit.Body().WorldPosition();
    ProcessCollision(_unit, other, CollisionData::FromObjects(_unit, other, _lastContactPoint, isNew, _timeInterval));
}

// A ship goes before its shield and its drones.
bool CommonCollider::ShouldReplaceActiveTrigger(Combat::Unit& other) const {
    if (!IsActive(_activeTrigger)) return true;
    if (other.Class() != UnitClass::Ship) return false;
    // The last test lets a ship without an owner replace one that has an owner.
    return _activeTrigger->Class() != UnitClass::Ship || &other == _activeTrigger->GetOwnerShip() ||
           (!other.Owner() && _activeTrigger->Owner());
}

void CommonCollider::OnSolidContact(Combat::Unit& other, const Engine::Contact& contact) {
    const bool begins = contact.When == Phase::Begin;
    if (!begins && OneHitOnly) return;
    if (std::ranges::find(_touched, &other) == _touched.end()) _touched.push_back(&other);
    // This counts unbroken steps against the same unit, and has to read `_activeCollision` before
    // the next line overwrites it.
    _stuckSteps = !begins && _activeCollision.get() == &other ? _stuckSteps + 1 : 0;
    _activeCollision = _lastCollision = Share(&other);
    if (StuckTime() > 1 && !_isStatic) Unstick(other);
    _lastContactPoint = contact.Point;
    ProcessCollision(_unit, other, {begins, _timeInterval, contact.RelativeVelocity, contact.Point});
}

// The push grows with the time, and the lighter unit gives way more.
void CommonCollider::Unstick(const Combat::Unit& other) {
    // The root is moved, so that a part takes along the whole it belongs to.
    auto& body = _unit.Body().Root();
    const float otherWeight = other.Body().TotalWeight();
    // After 2 s, a unit of weight 1 against one of weight 3 moves by 3 * 0.1 / 4 = 0.075, and the
    // heavier would move by 0.025. The small term avoids dividing by 0 when neither has weight.
    const float distance = otherWeight * (StuckTime() * 0.05f) / (_unit.Body().TotalWeight() + 1e-5f + otherWeight);
    body.Move(body.Position() - Normalized(other.Body().WorldPosition() - body.Position()) * distance);
}

} // namespace Combat
