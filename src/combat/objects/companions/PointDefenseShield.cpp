/*
 * Opens a circular field for strikes and closes it for a cooldown after each one. Only an impact
 * with the Activate effect counts as a strike.
 */
#include "combat/objects/companions/PointDefenseShield.h"

#include "combat/collision/colliders/CircleCollider.h"
#include "combat/ships/Ship.h"
#include "combat/views/View.h"

namespace Combat {

PointDefenseShield::PointDefenseShield(Ship& owner, std::shared_ptr<Combat::Body> body, float radius,
                                       float energyConsumption, float cooldown)
    : AuxiliaryUnit(UnitClass::Drone, owner, std::move(body), nullptr),
      _energyConsumption(energyConsumption),
      _cooldown(cooldown) {
    AddCollider<CircleCollider>().SetMaxRange(radius);
}

void PointDefenseShield::OnCollision(Impact& impact, Unit&, const CollisionData&) {
    if (!Contains(impact.Effects, CollisionEffect::Activate)) return;

    Triggers().Invoke(ConditionType::OnActivate);
    Collider()->SetEnabled(false);
    _timeFromLastUse = 0;
    // The strike is paid for afterwards, so one that the energy doesn't cover still happens, but
    // then the field switches off.
    if (!Owner()->Stats().Energy.TryTake(_energyConsumption)) SetEnabled(false);
}

void PointDefenseShield::OnUpdatePhysics(float elapsedTime) {
    _timeFromLastUse += elapsedTime;
    // Switching the unit on or off reaches the collider only here. The timer begins at 0, so the
    // first strike waits for the cooldown too.
    Collider()->SetEnabled(Enabled() && _timeFromLastUse > _cooldown);
}

} // namespace Combat
