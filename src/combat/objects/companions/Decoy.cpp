/*
 * Lets a flare drift toward rest while its lifetime runs out, and shows the share that is left.
 * Age and hits both end it through Destroy, which explodes it.
 */
#include "combat/objects/companions/Decoy.h"

#include "combat/objects/TakeHit.h"
#include "combat/views/View.h"

namespace Combat {

namespace {
constexpr float SpinDrag = 0.1f;
}

Decoy::Decoy(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view, float hitPoints,
             float lifetime)
    : Ship({UnitClass::Decoy, owner.Side(), &owner}, owner, {TargetPriority::High, {}}, std::move(body),
           std::move(view)),
      _hitPoints(hitPoints),
      _lifetime(lifetime) {
    // Without a lifetime it leaves at once and doesn't explode.
    if (lifetime <= 0) Leave(UnitState::Destroyed);
}

void Decoy::Affect(const Impact& impact, Unit*) {
    if (TakeHit(impact, Body(), _hitPoints)) Destroy();
}

void Decoy::OnUpdatePhysics(float elapsedTime) {
    _elapsedTime += elapsedTime;
    if (_elapsedTime >= _lifetime) return Destroy();

    // At a speed and a spin of 10, a step of 0.02 seconds takes 0.2 off the speed but only 0.02
    // off the spin.
    Body().ApplyAcceleration(-Body().Velocity() * elapsedTime);
    Body().ApplyAngularAcceleration(-SpinDrag * Body().AngularVelocity() * elapsedTime);
}

void Decoy::OnUpdateView(float) {
    View()->Life = 1 - _elapsedTime / _lifetime;
}

} // namespace Combat
