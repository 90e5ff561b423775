#pragma once

#include "combat/devices/held/HeldDevice.h"
#include "combat/devices/Tint.h"

namespace Combat {

// For a short while everything passes through the ship, and it can use nothing but stealth.
class GhostDevice : public HeldDevice {
public:
    GhostDevice(Ship& ship, const Constructor::DeviceData& data) : HeldDevice(ship, data, Cost::OneOff) {}

    void ModifyFeatures(FeaturesData& data) override;
    bool CanActivateSystem(const System& system) const override;

private:
    void OnUpdatePhysics(float elapsedTime) override;
    void OnUpdateView(float elapsedTime) override { _tint.Update(IsOn(), elapsedTime); }

    Tint _tint{_stats.Color};
    float _timeLeft = 0;
};

} // namespace Combat
