/*
 * Makes a ship vanish when a timer ends or when it is far enough from the player; the ship runs
 * these effects in each physics step and drops the dead ones.
 */
#include "combat/ships/ShipEffect.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

namespace Combat {

// The cooldown must be above 0, or the effect is dead from the start and never makes the ship
// vanish.
ShipRetreatEffect::ShipRetreatEffect(float cooldown, UnitTriggers triggers)
    : _cooldown(cooldown),
      _triggers(std::move(triggers)) {
    _triggers.Invoke(ConditionType::OnActivate);
}

void ShipRetreatEffect::UpdatePhysics(Ship& ship, float elapsedTime) {
    if (!IsAlive()) return;
    _elapsedTime += elapsedTime;
    if (IsAlive()) return _triggers.UpdatePhysics(elapsedTime);
    _triggers.Invoke(ConditionType::OnDeactivate);
    ship.Vanish();
}

void ShipRetreatEffect::ModifyEngine(EngineData& data) {
    data.Throttle = data.Propulsion = data.TurnRate = 0;
    data.Course.reset();
}

void ShipVanishEffect::UpdatePhysics(Ship& ship, float) {
    const auto* player = ship.Scene().PlayerShip();
    if (IsActive(player) &&
        SqrDistance(ship.Body().Position(), player->Body().Position()) >= _maxDistance * _maxDistance)
        ship.Vanish();
}

} // namespace Combat
