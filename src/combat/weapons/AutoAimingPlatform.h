#pragma once

#include "combat/weapons/WeaponPlatform.h"

namespace Combat {

// A mount that turns toward its target within an arc, and back to its mount angle without one.
class AutoAimingPlatform : public WeaponPlatform {
public:
    struct Options {
        Vector2 Position; // on the carrier, which is 1 wide
        float Rotation = 0;
        float Offset = 0;
        float MaxAngle = 0;
        float Cooldown = 0;
        float RotationSpeed = 0; // in degrees a second; 0 stands for 360
        // A turret is seen to turn, and looks for targets by itself. A bare mount snaps to a new target.
        bool HasTurret = false;
    };

    // The carrier is the ship itself or one of its satellites.
    AutoAimingPlatform(Ship& ship, Unit& carrier, const Options& options);

    float MountAngle() const override { return _options.Rotation; }
    float AutoAimingAngle() const override { return _options.MaxAngle; }
    Ship* ActiveTarget() const override { return _target.get(); }
    void SetActiveTarget(Ship* target) override;
    void Aim(const Ballistics& ballistics) override;
    void UpdatePhysics(float elapsedTime) override;

private:
    float WantedRotation() const;
    void UpdateRotation(float elapsedTime);

    Options _options;
    Ballistics _ballistics;
    std::shared_ptr<Ship> _target;
    float _timeFromTargetUpdate = 1;
    float _idleTime = 0;
};

} // namespace Combat
