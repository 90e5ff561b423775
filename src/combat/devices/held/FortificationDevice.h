#pragma once

#include "combat/devices/held/HeldDevice.h"
#include "combat/devices/Protection.h"
#include "combat/devices/Tint.h"

namespace Combat {

// Hardens the hull. Its power is the percentage of damage that it keeps off, and 0 stands for a half.
class FortificationDevice : public HeldDevice {
public:
    FortificationDevice(Ship& ship, const Constructor::DeviceData& data) : HeldDevice(ship, data, Cost::Sustained) {}

    void ModifyFeatures(FeaturesData& data) override { _tint.Apply(data); }
    void ModifyResistance(Resistance& resistance) const override {
        const float share = _stats.Power / 100;
        if (IsOn()) AddProtection(resistance, share != 0 ? share : 0.5f);
    }

private:
    void OnUpdateView(float elapsedTime) override { _tint.Update(IsOn(), elapsedTime); }

    Tint _tint{_stats.Color};
};

} // namespace Combat
