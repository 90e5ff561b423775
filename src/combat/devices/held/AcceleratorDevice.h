#pragma once

#include "combat/devices/held/HeldDevice.h"
#include "combat/ships/Ship.h"

#include <algorithm>

namespace Combat {

// An afterburner: full throttle, with thrust and top speed multiplied by its power. Larger engines make it cost more.
class AcceleratorDevice : public HeldDevice {
public:
    AcceleratorDevice(Ship& ship, const Constructor::DeviceData& data) : HeldDevice(ship, data, Cost::Running) {
        _energyCost = std::max(1.0f, _energyCost * ship.Specification().Stats.EngineEnergyConsumption());
    }

    void ModifyEngine(EngineData& data) override {
        if (!IsOn()) return;
        data.Throttle = 1;
        data.Propulsion *= _stats.Power;
        data.Velocity *= _stats.Power;
    }
};

} // namespace Combat
