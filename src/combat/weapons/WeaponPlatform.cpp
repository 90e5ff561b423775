/*
 * Ties a weapon mount to its ship: it leads targets, measures the pause between shots, works out
 * angles and draws the turret. Angles come in two frames, the mount's angle relative to the parent
 * body and bearings in the world. The body therefore needs a parent before WorldMountAngle or a
 * course correction is asked for. The ship is held by reference and must outlive the platform.
 */
#include "combat/weapons/WeaponPlatform.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "combat/views/View.h"

namespace Combat {

Vector2 Ballistics::AimPoint(Vector2 gun, Vector2 gunVelocity, const Body& target) const {
    const auto position = target.WorldPosition();
    if (!(BulletVelocity > 0)) return position;

    // The target's motion is taken relative to what the bullet inherits: with a target at 20, a
    // gun at 10 and an effect of 0.5, it is 15.
    const auto velocity = target.WorldVelocity() - gunVelocity * RelativeEffect;
    const auto lead =
        Common::Geometry::GetTargetPosition(position, velocity, gun, BulletVelocity, target.Scale() * 0.5f);
    return lead ? lead->Position : position;
}

WeaponPlatform::WeaponPlatform(Ship& ship, std::shared_ptr<Combat::Body> body, float cooldown)
    : _ship(ship),
      _body(std::move(body)),
      _cooldown(cooldown) {}

// It is defined here because destroying the unique_ptr needs the complete View.
WeaponPlatform::~WeaponPlatform() = default;

ResourcePool& WeaponPlatform::EnergyPoints() const {
    return _ship.Stats().Energy;
}

float WeaponPlatform::Cooldown() const {
    // With a cooldown of 2, half a second after a shot gives 0.75.
    return _cooldown > 0 ? std::clamp(1 - _timeFromLastShot / _cooldown, 0.0f, 1.0f) : 0;
}

float WeaponPlatform::WorldMountAngle() const {
    return _body->Parent()->WorldRotation() + MountAngle();
}

float WeaponPlatform::Bearing(Vector2 target) const {
    return Angle(target - _body->WorldPosition());
}

float WeaponPlatform::AimingDeltaAngle(Vector2 target) const {
    return DeltaAngle(_body->WorldRotation(), Bearing(target));
}

float WeaponPlatform::RequiredShipCourseCorrection(Vector2 target) const {
    // The angle is measured from the middle of the arc, not from where the turret points now. With
    // an arc of 30, 45 gives 15, -45 gives -15 and 20 gives 0.
    const float angle = DeltaAngle(WorldMountAngle(), Bearing(target));
    const float arc = AutoAimingAngle();
    return angle > arc ? angle - arc : angle < -arc ? angle + arc : 0;
}

float WeaponPlatform::OptimalShipCourse(Vector2 target) const {
    return Bearing(target) - MountAngle();
}

// A view needs its body, since updating and drawing dereference both.
void WeaponPlatform::SetView(std::unique_ptr<View> view, std::shared_ptr<Combat::Body> body, Common::Color color) {
    _view = std::move(view);
    _viewBody = std::move(body);
    _color = color;
}

void WeaponPlatform::UpdateView(float elapsedTime) {
    // The platform's body is updated even without a picture, and before the view that hangs on it.
    _body->UpdateView(_ship.Scene().SinceStep());
    if (!_view) return;
    _view->Color = _color * _ship.Features().Color();
    _view->Update(*_viewBody, elapsedTime);
}

void WeaponPlatform::Draw(Engine::Canvas& canvas) const {
    if (_view) _view->Draw(canvas, *_viewBody);
}

float FixedPlatform::MountAngle() const {
    return Body().Rotation();
}

} // namespace Combat
