#pragma once

#include "combat/devices/held/HeldDevice.h"
#include "combat/ships/Features.h"

namespace Combat {

// While it is on, nothing touches the hull: every hit goes to the shield around it.
class EnergyShieldDevice : public HeldDevice {
public:
    EnergyShieldDevice(Ship& ship, const Constructor::DeviceData& data) : HeldDevice(ship, data, Cost::OneOff) {}

    void ModifyFeatures(FeaturesData& data) override { data.Invulnerable |= IsOn(); }
};

} // namespace Combat
