#include "combat/effects/OwnShipSounds.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

#include <utility>

namespace Combat {
namespace {

// These are shares of the whole. A shield or an armour must recover this far before its loss is reported again.
constexpr float RestoredShield = 0.25f;
constexpr float LeastArmor = 0.3f;
constexpr float RestoredArmor = 0.5f;

constexpr float HitTime = 0.1f; // seconds for which a loss is put down to the last hit

} // namespace

void OwnShipSounds::Tick(float) {
    const auto* ship = _scene.PlayerShip();
    if (!IsActive(ship)) return;
    const auto& stats = ship->Stats();
    if (std::exchange(_ship, ship) == ship) {
        Compare(stats);
    } else {
        _hasShield = stats.Shield.Value() > 0;
        _isArmorLow = stats.Armor.Percentage() < LeastArmor;
    }
    _armor = stats.Armor.Value();
    _shield = stats.Shield.Value();
}

void OwnShipSounds::Compare(const ShipStats& stats) {
    if (stats.TimeFromLastHit < HitTime) {
        if (stats.Armor.Value() < _armor)
            _sounds.Announce(HullHitSound);
        else if (stats.Shield.Value() < _shield)
            _sounds.Announce(ShieldHitSound);
    }

    if (_hasShield && stats.Shield.Value() <= 0) {
        _hasShield = false;
        _sounds.Announce(ShieldLostSound);
    } else if (stats.Shield.Percentage() >= RestoredShield) {
        _hasShield = true;
    }

    const float armor = stats.Armor.Percentage();
    if (!_isArmorLow && armor < LeastArmor) {
        _isArmorLow = true;
        _sounds.Announce(LowArmorSound);
    } else if (armor >= RestoredArmor) {
        _isArmorLow = false;
    }
}

} // namespace Combat
