/*
 * Decides in each step whether the device goes on, stays on or goes off, with payment as the last
 * test, so an unpressed device takes no energy.
 */
#include "combat/devices/held/HeldDevice.h"

namespace Combat {

bool HeldDevice::CanBeActivated() const {
    return Device::CanBeActivated() && (_isOn || _cost == Cost::Running || CanAfford());
}

void HeldDevice::Deactivate() {
    if (!_isOn) return;
    // This comes before the trigger, so a nested call of `Deactivate` returns at once.
    _isOn = false;
    _timeFromLastUse = 0;
    Triggers().Invoke(ConditionType::OnDeactivate);
}

void HeldDevice::OnUpdatePhysics(float elapsedTime) {
    const auto pay = [&] { return _cost == Cost::OneOff ? _isOn || TryPay() : TryPay(elapsedTime); };
    if (!Active || !CanBeActivated() || !pay())
        Deactivate();
    else if (!_isOn)
        SwitchOn();
    else if (_cost == Cost::Running)
        Triggers().Invoke(ConditionType::OnRemainActive);
}

void HeldDevice::SwitchOn() {
    Triggers().Invoke(ConditionType::OnActivate);
    _isOn = true;
}

} // namespace Combat
