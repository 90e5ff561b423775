#pragma once

#include "combat/effects/EffectFactory.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

namespace Combat {

// An indicator whose numbers appear at this ship, brighter at the player's. In a battle they have the colour of the
// ship's side, and what the player's side loses has a minus. The ship must outlive it.
inline DamageIndicator DamageNumbers(const Ship& ship, EffectFactory& effects) {
    const auto show = [&ship, &effects](float amount, Common::Color color) {
        const auto side = SideColor(ship);
        const bool isLoss = side && ship.Side() != UnitSide::Enemy;
        effects.CreateDamageTextEffect(isLoss ? -amount : amount, side.value_or(color).WithAlpha(color.A),
                                       ship.Body().Position(), ship.Body().Velocity());
    };
    return {show, ship.Side() == UnitSide::Player ? 0.75f : 0.5f};
}

} // namespace Combat
