#include "combat/devices/oneshot/CloningDevice.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

namespace Combat {

namespace {
constexpr float InitialReadiness = 0.8f; // the share of the cooldown that has passed when the battle begins
}

CloningDevice::CloningDevice(Ship& ship, const Constructor::DeviceData& data, CreateClone createClone)
    : Device(ship, data),
      _createClone(std::move(createClone)),
      _angle(static_cast<float>(ship.Scene().Random().Next(360))) {
    _timeFromLastUse = InitialReadiness * _maxCooldown;
}

void CloningDevice::OnUpdatePhysics(float) {
    if (TryUse()) {
        const auto& body = _ship.Body();
        _clone = _createClone(body.WorldPosition() + Direction(_angle) * body.Scale(), _angle);
        _clone->Body().ApplyAcceleration(body.Velocity());
        Triggers().Invoke(ConditionType::OnActivate);
    }

    if (_clone && _clone->State() == UnitState::Destroyed) {
        _clone = nullptr;
        _timeFromLastUse = 0;
    }
}

} // namespace Combat
