/*
 * Lets a harpoon trail a rope to its shooter and hook into a target. Each step first clears away a
 * broken rope, then makes sure of the hook, and only with a hook in place measures the distance
 * that can tear everything loose.
 */
#include "combat/bullets/controllers/HarpoonController.h"

#include "combat/bullets/Bullet.h"
#include "combat/motion/Joints.h"
#include "combat/views/View.h"

namespace Combat {
namespace {

bool CanHold(const Unit* target) {
    return IsActive(target) && target->Collider() && target->Collider()->Enabled();
}

} // namespace

HarpoonController::HarpoonController(Bullet& bullet, Unit& shooter, float maxDistance)
    : _bullet(bullet),
      _shooter(Share(&shooter)),
      _maxDistance(maxDistance),
      _rope(CreateDistanceJoint(bullet.Body(), shooter.Body(), maxDistance)) {
    if (_rope) bullet.View()->SetRope(&shooter.Body(), maxDistance);
}

void HarpoonController::UpdatePhysics(float) {
    constexpr float SquaredTearFactor = 1.5f;

    if (_rope && !_rope->IsActive()) DropRope();
    if (!CanHold(_target.get()) && !TryHook(_bullet.Collider()->ActiveTrigger())) return;

    const float distance = SqrDistance(_bullet.Body().WorldPosition(), _shooter->Body().WorldPosition());
    // The factor applies to squares, so the limit is about 1.22 times the length: a rope of 10
    // holds up to roughly 12.2.
    if (distance <= _maxDistance * _maxDistance * SquaredTearFactor) return;
    DropRope();
    _hook = nullptr;
    _bullet.Detonate();
}

// Letting go of the last target takes a step. What has no rigid body, such as a shield, gives no hold.
bool HarpoonController::TryHook(Unit* target) {
    _target = nullptr;
    if (_hook) {
        _hook = nullptr;
        return false;
    }
    if (CanHold(target)) _hook = CreateFixedJoint(_bullet.Body(), target->Body(), true);
    // Set only with a hook, so that a failed try is repeated in the next step.
    if (_hook) _target = Share(target);
    return _hook != nullptr;
}

void HarpoonController::DropRope() {
    _rope = nullptr;
    _bullet.View()->SetRope(nullptr, 0);
}

} // namespace Combat
