#pragma once

#include "combat/devices/Device.h"

namespace Combat {

// A device that is on while its key is held and its energy lasts. The cooldown begins when it goes off.
// By itself it only fires its triggers, which is all that a frontal shield, a point defence or a repair bot needs.
class HeldDevice : public Device {
public:
    enum class Cost {
        OneOff,    // It pays when it is switched on.
        Sustained, // It pays by the second, and starts only with a second's worth in store.
        Running,   // It pays by the second, starts whenever it can, and fires `OnRemainActive` in every further step.
    };

    HeldDevice(Ship& ship, const Constructor::DeviceData& data, Cost cost) : Device(ship, data), _cost(cost) {}

    bool IsOn() const { return _isOn; }

    float ActivationCost() const override { return _cost == Cost::OneOff ? _energyCost : 0; }
    bool CanBeActivated() const override;
    void Deactivate() override;

protected:
    void OnUpdatePhysics(float elapsedTime) override;
    void SwitchOn();

private:
    const Cost _cost;
    bool _isOn = false;
};

} // namespace Combat
