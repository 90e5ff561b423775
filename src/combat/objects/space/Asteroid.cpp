/*
 * Hits wear the asteroid down in either mode, while combat mode only decides how much damage its
 * own ramming does.
 */
#include "combat/objects/space/Asteroid.h"

#include "combat/collision/CollisionBehaviours.h"
#include "combat/objects/TakeHit.h"
#include "combat/views/View.h"

namespace Combat {

Asteroid::Asteroid(Combat::Scene& scene, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view,
                   float hitPoints, float damageMultiplier)
    : Unit(scene, {UnitClass::SpaceObject, UnitSide::Undefined}, std::move(body), std::move(view)),
      _hitPoints(hitPoints),
      _damageMultiplier(damageMultiplier) {
    SetCombatMode(true);
}

void Asteroid::SetCombatMode(bool isOn) {
    // The multiplier itself stays as it was, so combat mode can be switched off and on again with
    // the same damage.
    SetCollisionBehaviour(DefaultCollisionBehaviour(isOn ? _damageMultiplier : 0));
}

void Asteroid::OnCollision(Impact& impact, Unit&, const CollisionData&) {
    if (TakeHit(impact, Body(), _hitPoints)) Destroy();
}

} // namespace Combat
