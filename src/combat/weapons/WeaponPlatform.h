#pragma once

#include "combat/Forward.h"

#include <memory>

namespace Combat {

// What a mount must know of a weapon to lead a target.
struct Ballistics {
    float BulletVelocity = 0; // 0 for a beam, which needs no lead
    float WeaponRange = 0;
    float RelativeEffect = 1; // the share of the ship's own velocity that a bullet keeps

    // Where to aim from a moving gun. It is the target itself when no bullet can catch up.
    Vector2 AimPoint(Vector2 gun, Vector2 gunVelocity, const Body& target) const;
};

// Something that turns toward a target by itself: a turret, or a satellite that aims with its whole body.
class AimingSystem {
public:
    virtual ~AimingSystem() = default;
    virtual Ship* ActiveTarget() const = 0;
    virtual void SetActiveTarget(Ship* target) = 0;
    virtual void Aim(const Ballistics& ballistics) = 0;
};

// The mount on which weapons sit. It ends when its ship is disposed; its body may be kept beyond that.
class WeaponPlatform : public AimingSystem {
public:
    WeaponPlatform(Ship& ship, std::shared_ptr<Combat::Body> body, float cooldown);
    ~WeaponPlatform() override;

    Ship& Owner() const { return _ship; }
    Combat::Body& Body() const { return *_body; } // Its world position is the muzzle.
    ResourcePool& EnergyPoints() const;

    bool IsReady() const { return _timeFromLastShot > _cooldown; }
    float Cooldown() const; // from 1 to 0
    void OnShot() { _timeFromLastShot = 0; }

    virtual float MountAngle() const = 0;
    virtual float AutoAimingAngle() const { return 0; } // to either side of the mount angle
    float WorldMountAngle() const;
    float AimingDeltaAngle(Vector2 target) const;             // from where the weapon points now
    float RequiredShipCourseCorrection(Vector2 target) const; // that brings the target into the arc
    float OptimalShipCourse(Vector2 target) const;            // that points the mount at the target

    // The picture of a turret, on a body of its own that hangs on the platform's.
    void SetView(std::unique_ptr<View> view, std::shared_ptr<Combat::Body> body, Common::Color color);

    virtual void UpdatePhysics(float elapsedTime) { _timeFromLastShot += elapsedTime; }
    void UpdateView(float elapsedTime);
    void Draw(Engine::Canvas& canvas) const;

private:
    float Bearing(Vector2 target) const;

    Ship& _ship;
    std::shared_ptr<Combat::Body> _body;
    float _cooldown;
    float _timeFromLastShot = 0;
    std::unique_ptr<View> _view;
    std::shared_ptr<Combat::Body> _viewBody;
    Common::Color _color;
};

// A mount that doesn't turn. On a satellite that aims, it leaves the aiming to that.
class FixedPlatform : public WeaponPlatform {
public:
    FixedPlatform(Ship& ship, std::shared_ptr<Combat::Body> body, float cooldown,
                  std::shared_ptr<AimingSystem> aimingSystem = nullptr)
        : WeaponPlatform(ship, std::move(body), cooldown),
          _aimingSystem(std::move(aimingSystem)) {}

    float MountAngle() const override;
    Ship* ActiveTarget() const override { return _aimingSystem ? _aimingSystem->ActiveTarget() : nullptr; }
    void SetActiveTarget(Ship* target) override {
        if (_aimingSystem) _aimingSystem->SetActiveTarget(target);
    }
    void Aim(const Ballistics& ballistics) override {
        if (_aimingSystem) _aimingSystem->Aim(ballistics);
    }

private:
    std::shared_ptr<AimingSystem> _aimingSystem;
};

} // namespace Combat
