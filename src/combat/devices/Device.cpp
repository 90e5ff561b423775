/*
 * Charges a device's energy to its ship: `CanAfford` only compares, while `TryPay` takes cost
 * times seconds, so 4 over half a second takes 2.
 */
#include "combat/devices/Device.h"

#include "combat/ships/Ship.h"

namespace Combat {

Device::Device(Ship& ship, const Constructor::DeviceData& data)
    : System(data.KeyBinding, data.Device.ControlButtonIcon),
      _ship(ship),
      _stats(data.Device) {
    _maxCooldown = _stats.Cooldown;
}

bool Device::CanAfford() const {
    return _ship.Stats().Energy.Value() >= _energyCost;
}

bool Device::TryPay(float seconds) {
    return _ship.Stats().Energy.TryTake(_energyCost * seconds);
}

} // namespace Combat
