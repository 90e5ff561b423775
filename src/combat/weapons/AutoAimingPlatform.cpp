#include "combat/weapons/AutoAimingPlatform.h"

#include "combat/ships/Ship.h"
#include "combat/units/TargetSearch.h"

namespace Combat {
namespace {

constexpr float DefaultRotationSpeed = 360;
constexpr float SearchInterval = 0.1f;
constexpr float SearchIntervalWithTarget = 1;

// Only its platform turns it.
class WeaponPlatformBody : public Body {
public:
    using Body::Body;

    void Move(Vector2) override {}
    void Turn(float) override {}
    void Swing(float angle, float elapsedTime) {
        _rotation = DeltaAngle(0, _rotation + angle);
        _angularVelocity = elapsedTime > 0 ? angle / elapsedTime : 0;
    }
};

std::shared_ptr<Body> CreateBody(Body& carrier, const AutoAimingPlatform::Options& options) {
    return std::make_shared<WeaponPlatformBody>(BodyOptions{.Parent = &carrier,
                                                            .Position = carrier.ChildPosition(options.Position),
                                                            .Scale = carrier.Scale() > 0 ? 1 / carrier.Scale() : 1,
                                                            .Offset = options.Offset});
}

} // namespace

AutoAimingPlatform::AutoAimingPlatform(Ship& ship, Unit& carrier, const Options& options)
    : WeaponPlatform(ship, CreateBody(carrier.Body(), options), options.Cooldown),
      _options(options) {
    if (_options.RotationSpeed <= 0) _options.RotationSpeed = DefaultRotationSpeed;
}

void AutoAimingPlatform::SetActiveTarget(Ship* target) {
    _timeFromTargetUpdate = 0;
    if (target == _target.get()) return;
    _target = Share(target);
    if (!_options.HasTurret && _idleTime > 0 && IsActive(target)) UpdateRotation(_idleTime);
}

void AutoAimingPlatform::Aim(const Ballistics& ballistics) {
    _ballistics = ballistics;
    if (_target && !IsAlly(*_target, Owner()) && _target->Features().TargetPriority() == TargetPriority::None)
        _target = nullptr;
    if (_timeFromTargetUpdate < (IsActive(_target) ? SearchIntervalWithTarget : SearchInterval)) return;
    SetActiveTarget(GetEnemyForTurret(Owner(), Body().WorldPosition(), WorldMountAngle(), _options.MaxAngle,
                                      _ballistics.WeaponRange, false));
}

void AutoAimingPlatform::UpdatePhysics(float elapsedTime) {
    _timeFromTargetUpdate += elapsedTime;
    _idleTime += elapsedTime;
    UpdateRotation(elapsedTime);
    if (_options.HasTurret && _ballistics.WeaponRange > 0) Aim(_ballistics);
    WeaponPlatform::UpdatePhysics(elapsedTime);
}

void AutoAimingPlatform::UpdateRotation(float elapsedTime) {
    const float step = _options.RotationSpeed * elapsedTime;
    const float angle = std::clamp(DeltaAngle(Body().Rotation(), WantedRotation()), -step, step);
    if (std::isfinite(angle)) static_cast<WeaponPlatformBody&>(Body()).Swing(angle, elapsedTime);
    if (IsActive(_target)) _idleTime = 0;
}

float AutoAimingPlatform::WantedRotation() const {
    if (!IsActive(_target)) return _options.Rotation;

    const auto& carrier = *Body().Parent();
    const auto gun = Body().WorldPosition();
    const auto point = _ballistics.AimPoint(gun, carrier.WorldVelocity(), _target->Body());
    const float angle = DeltaAngle(_options.Rotation, Angle(point - gun) - carrier.WorldRotation());
    return _options.Rotation + std::min(std::max(angle, -_options.MaxAngle), _options.MaxAngle);
}

} // namespace Combat
