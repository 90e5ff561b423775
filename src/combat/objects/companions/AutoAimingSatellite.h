#pragma once

#include "combat/objects/companions/Satellite.h"
#include "combat/weapons/WeaponPlatform.h"

namespace Combat {

// A satellite that turns its whole body toward a target, as long as that is on its own side of the ship.
class AutoAimingSatellite : public Satellite, public AimingSystem {
public:
    using Satellite::Satellite;

    Ship* ActiveTarget() const override { return _target.get(); }
    void SetActiveTarget(Ship* target) override;
    void Aim(const Ballistics& ballistics) override { _ballistics = ballistics; }

private:
    float Course(Vector2 worldPosition, float elapsedTime) override;
    void OnDispose() override { _target = nullptr; }

    Ballistics _ballistics;
    std::shared_ptr<Ship> _target;
    float _timeFromTargetUpdate = 0;
};

} // namespace Combat
