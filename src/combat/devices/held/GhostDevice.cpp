/*
 * Takes the full cost to switch on, then the same cost by the second until the key, the time or
 * the energy gives out.
 */
#include "combat/devices/held/GhostDevice.h"

#include "combat/devices/held/StealthDevice.h"

namespace Combat {

void GhostDevice::ModifyFeatures(FeaturesData& data) {
    _tint.Apply(data);
    data.Invulnerable |= IsOn();
}

bool GhostDevice::CanActivateSystem(const System& system) const {
    return !IsOn() || &system == this || dynamic_cast<const StealthDevice*>(&system);
}

// Key and time are tested before paying, so a step that ends on either takes no energy.
void GhostDevice::OnUpdatePhysics(float elapsedTime) {
    if (!IsOn()) {
        if (!TryUse()) return;
        SwitchOn();
        _timeLeft = _stats.Lifetime;
    } else if (Active && _timeLeft > 0 && TryPay(elapsedTime)) {
        _timeLeft -= elapsedTime;
    } else {
        Deactivate();
    }
}

} // namespace Combat
