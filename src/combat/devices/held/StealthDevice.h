#pragma once

#include "combat/devices/held/HeldDevice.h"

namespace Combat {

// Hides the ship until it uses a system that gives it away. Plain stealth also ends with a hit, super stealth doesn't.
class StealthDevice : public HeldDevice {
public:
    StealthDevice(Ship& ship, const Constructor::DeviceData& data);

    bool CanBeActivated() const override { return Device::CanBeActivated() && CanAfford(); }
    void Deactivate() override; // It restarts the cooldown even while the device is off.

    void ModifyFeatures(FeaturesData& data) override;
    void OnSystemActivated(const System& system) override;

private:
    void OnUpdatePhysics(float elapsedTime) override;
    void OnUpdateView(float elapsedTime) override;

    float _opacity = 1;
};

} // namespace Combat
