/*
 * Drives missiles by changing their velocity and spin in each step. The seeking kinds share
 * Seeker, which picks and keeps the target and leaves the motion to Steer: Homing turns its nose
 * and thrusts along it, while Magnetic is pulled toward the aim point whatever its heading. Rocket
 * stands apart and has no target. A bullet attached to a parent gets no thrust. ApplyAcceleration
 * takes a change of velocity here, not a rate, so thrust is multiplied by the elapsed time
 * beforehand.
 */
#include "combat/bullets/controllers/MissileControllers.h"

#include "combat/bullets/Bullet.h"
#include "combat/ships/Ship.h"
#include "combat/units/TargetSearch.h"
#include "common/math/Approximately.h"

#include <numbers>

namespace Combat {
namespace {

constexpr float SearchInterval = 2;
constexpr float SearchRangeFactor = 1.3f;
constexpr float SearchAngleAhead = 30;

// Weight 0.4 gives 1 and weight 1 about 0.45. A weight of zero or less gives the ceiling, 5.
float WeightToAcceleration(float weight) {
    return 1 / (2 * std::max(weight, 0.0f) + 0.2f);
}

// The push has the same size however small the gap is. As it points along the gap, it works
// against sideways drift too.
void Thrust(Body& body, Vector2 wantedVelocity, float change) {
    body.ApplyAcceleration(Normalized(wantedVelocity - body.Velocity()) * change);
}

// Chooses a target anew every two seconds, and steers toward it in every step.
class Seeker : public MotionController {
public:
    Seeker(Bullet& bullet, const Guidance& guidance, float searchAngle)
        : _body(bullet.Body()),
          _guidance(guidance),
          _agility(WeightToAcceleration(bullet.Body().Weight())),
          _bullet(bullet),
          _searchAngle(searchAngle) {}

    void UpdatePhysics(float elapsedTime) final {
        _timeFromSearch += elapsedTime;
        if (_timeFromSearch > SearchInterval) {
            _timeFromSearch = 0;
            const float range = _guidance.MaxRange * SearchRangeFactor;
            _target = Share(GetEnemyForMissile(_bullet, 0, range, _searchAngle, false, false));
        }
        // A target that is no longer active counts as none until the next search.
        Steer(IsActive(_target) ? &_target->Body() : nullptr, elapsedTime);
    }

protected:
    virtual void Steer(const Body* target, float elapsedTime) = 0;

    Vector2 AimPoint(const Body& target) const {
        if (!_guidance.SmartAim) return target.WorldPosition();
        const auto lead = Common::Geometry::GetTargetPosition(target.WorldPosition(), target.WorldVelocity(),
                                                              _body.WorldPosition(), _guidance.MaxVelocity);
        // Without a finite meeting point, the target's present position has to do.
        return lead && IsFinite(lead->Position) ? lead->Position : target.WorldPosition();
    }

    float Deviation(const Body& target) const {
        // The signed angle from the nose to the aim point. Both are in world terms, so it serves
        // an attached bullet as well.
        return DeltaAngle(_body.WorldRotation(), Angle(AimPoint(target) - _body.WorldPosition()));
    }

    Body& _body;
    const Guidance _guidance;
    const float _agility;

private:
    Bullet& _bullet;
    const float _searchAngle;
    // Starts full, so that the first step searches at once instead of waiting out the interval.
    float _timeFromSearch = SearchInterval;
    std::shared_ptr<Ship> _target;
};

class Homing final : public Seeker {
public:
    Homing(Bullet& bullet, const Guidance& guidance) : Seeker(bullet, guidance, SearchAngleAhead) {}

private:
    static constexpr float TurnRate = 120;
    static constexpr float AimTolerance = 5;

    void Steer(const Body* target, float elapsedTime) override {
        // Without a target the deviation is zero, so the missile stops turning and flies straight
        // on.
        const float deviation = target ? Deviation(*target) : 0;
        // Beyond the tolerance it turns at the full rate, which is 120 degrees per second at
        // agility 1. Within it the wanted spin is zero, so the nose doesn't swing to and fro
        // across the target.
        const float spin = std::abs(deviation) > AimTolerance ? std::copysign(TurnRate * _agility, deviation) : 0;
        if (_body.Parent()) return Swivel(spin, elapsedTime);

        const auto heading = Direction(_body.Rotation());
        const float speed = _guidance.MaxVelocity;
        if (Dot(_body.Velocity(), heading) < speed)
            Thrust(_body, heading * speed, 0.5f * speed * _agility * elapsedTime);
        // Subtracting the present spin replaces it with the wanted one instead of adding to it.
        _body.ApplyAngularAcceleration(spin - _body.AngularVelocity());
    }

    // An attached bullet can't spin by itself, so it is turned by hand.
    void Swivel(float spin, float elapsedTime) {
        // Each step closes a small share of the gap to the wanted spin, about 1.7 percent at
        // agility 1.
        _swivelVelocity += (spin - _swivelVelocity) * (std::numbers::pi_v<float> / 180) * _agility;
        const float rotation = _body.Rotation() + _swivelVelocity * elapsedTime;
        if (!Common::ApproximatelyEqual(rotation, 0)) _body.Turn(rotation);
    }

    float _swivelVelocity = 0;
};

class Magnetic final : public Seeker {
public:
    Magnetic(Bullet& bullet, const Guidance& guidance, bool lookForward)
        : Seeker(bullet, guidance, lookForward ? SearchAngleAhead : 360),
          _looksForward(lookForward) {}

private:
    static constexpr float NoseStiffness = 10;

    void Steer(const Body* target, float elapsedTime) override {
        if (_body.Parent()) {
            // The difference between two angles is the same in either frame, so a world deviation
            // can be added to the local rotation.
            if (_looksForward && target) _body.Turn(_body.Rotation() + Deviation(*target));
            return;
        }
        // Attract divides by this speed, so it must not be zero.
        if (target && _guidance.MaxVelocity > 0) Attract(*target, elapsedTime);
        if (!_looksForward) return;
        const float drift = DeltaAngle(_body.Rotation(), Angle(_body.Velocity()));
        // The spin becomes ten times the drift: 9 degrees off turns at 90 per second, and slows as
        // the nose lines up. This needs no target.
        _body.ApplyAngularAcceleration(NoseStiffness * drift - _body.AngularVelocity());
    }

    void Attract(const Body& target, float elapsedTime) {
        const float speed = _guidance.MaxVelocity;
        auto way = AimPoint(target) - _body.WorldPosition();
        // A rough lead: at distance 100 and speed 50, it aims two seconds ahead along the target's
        // velocity.
        if (!_guidance.SmartAim) way += target.WorldVelocity() * (way.Length() / speed);
        Thrust(_body, Normalized(way) * speed, speed * _agility * elapsedTime);
    }

    const bool _looksForward;
};

class Rocket final : public MotionController {
public:
    Rocket(Body& body, float maxVelocity, float acceleration)
        : _body(body),
          _maxVelocity(maxVelocity),
          _acceleration(acceleration) {}

    // Above its top speed it only works against sideways drift.
    void UpdatePhysics(float elapsedTime) override {
        if (_body.Parent()) return;
        const auto heading = Direction(_body.Rotation());
        // With a top speed of 20 and 30 along the nose, it wants 30, so nothing brakes it.
        Thrust(_body, heading * std::max(_maxVelocity, Dot(_body.Velocity(), heading)), _acceleration * elapsedTime);
    }

private:
    Body& _body;
    const float _maxVelocity;
    const float _acceleration;
};

} // namespace

std::unique_ptr<MotionController> HomingController(Bullet& bullet, const Guidance& guidance) {
    return std::make_unique<Homing>(bullet, guidance);
}

std::unique_ptr<MotionController> MagneticController(Bullet& bullet, const Guidance& guidance, bool lookForward) {
    return std::make_unique<Magnetic>(bullet, guidance, lookForward);
}

std::unique_ptr<MotionController> RocketController(Bullet& bullet, float maxVelocity, float acceleration) {
    return std::make_unique<Rocket>(bullet.Body(), maxVelocity, acceleration);
}

} // namespace Combat
