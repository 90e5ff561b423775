/*
 * Carries a mine along with the unit that it has stuck to. The first target is kept for good, and
 * the pose stored relative to it is turned back into world terms in each step.
 */
#include "combat/bullets/controllers/StickyController.h"

#include "combat/bullets/Bullet.h"

namespace Combat {

void StickyController::UpdatePhysics(float elapsedTime) {
    if (!_target && !TryStick(_bullet.Collider()->ActiveTrigger())) return;
    // The fuse runs only once the mine sticks. It is checked before the target, so if both end in
    // the same step, the mine detonates.
    _timeLeft -= elapsedTime;
    if (_timeLeft <= 0) return _bullet.Detonate();
    if (!_target->IsActive()) return _bullet.Vanish();
    Follow(_target->Body());
}

bool StickyController::TryStick(Unit* target) {
    constexpr float Grip = 0.9f; // It sinks in a little, so that it stays in touch.

    using enum UnitClass;
    if (!IsActive(target) || !target->Collider() || !target->Collider()->Enabled()) return false;
    if (!target->Is(SpaceObject, Ship, Drone, Decoy, Shield, Platform, Limb)) return false;

    const auto& body = target->Body();
    _target = Share(target);
    _rotation = _bullet.Body().Rotation() - body.WorldRotation();
    // Turned into the target's frame, so that the mine goes round with it. An offset of 10 becomes
    // 9.
    _position = Transform(_bullet.Body().Position() - body.WorldPosition(), -body.WorldRotation()) * Grip;
    _bullet.Lifetime().Extend(_timeLeft);
    return true;
}

void StickyController::Follow(const Body& target) {
    auto& body = _bullet.Body();
    body.Turn(target.WorldRotation() + _rotation);
    body.Move(target.WorldPosition() + Transform(_position, target.WorldRotation()));
    // Matching the velocities as well keeps the mine moving with its target between steps.
    body.ApplyAcceleration(target.WorldVelocity() - body.Velocity());
    body.ApplyAngularAcceleration(target.WorldAngularVelocity() - body.AngularVelocity());
}

} // namespace Combat
