#pragma once

#include "combat/effects/EffectFactory.h"
#include "combat/ships/Ship.h"

namespace Combat {

// An indicator whose numbers appear at this ship, brighter at the player's. The ship must outlive it.
inline DamageIndicator DamageNumbers(const Ship& ship, EffectFactory& effects) {
    const auto show = [&ship, &effects](float amount, Common::Color color) {
        effects.CreateDamageTextEffect(amount, color, ship.Body().Position(), ship.Body().Velocity());
    };
    return {show, ship.Side() == UnitSide::Player ? 0.75f : 0.5f};
}

} // namespace Combat
