/*
 * Points and stretches beams once per physics step. A controller reads what the bullet's collider
 * has hit and answers by turning the body directly, or by setting the collider's range, which
 * serves as the beam's length. Rotations are in the parent's frame while the beam is attached, and
 * in the world's when it is free. The moving beam wraps another controller and hands the steps on
 * to it once it is under way.
 */
#include "combat/bullets/controllers/BeamControllers.h"

#include "combat/bullets/Bullet.h"
#include "combat/motion/Joints.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

namespace Combat {
namespace {

// Where a beam points with nothing to aim at: straight along its parent, or, without one, along
// its present rotation.
float RestingRotation(const Body& beam) {
    return beam.Parent() ? 0 : beam.Rotation();
}

// The rotation that points a beam at a unit, in the frame of the beam's parent.
float RotationToward(const Body& beam, const Unit& target) {
    // With the parent at 30 degrees and the target at 75, an attached beam gets 45 and a free one
    // 75.
    const float angle = Angle(target.Body().WorldPosition() - beam.WorldPositionNoOffset());
    return beam.Parent() ? DeltaAngle(beam.Parent()->WorldRotation(), angle) : angle;
}

class Jitter final : public MotionController {
public:
    Jitter(Bullet& bullet, float spread, float rotation) : _bullet(bullet), _spread(spread), _rotation(rotation) {}

    void UpdatePhysics(float) override {
        // The rotation is an offset from the parent, so a free beam keeps its own heading.
        if (!_bullet.Body().Parent()) return;
        // The spread is the full width here: 10 gives up to 5 to either side.
        _bullet.Body().Turn(_rotation + (_bullet.Scene().Random().NextFloat() - 0.5f) * _spread);
    }

private:
    Bullet& _bullet;
    const float _spread;
    const float _rotation;
};

class LookAtTarget final : public MotionController {
public:
    LookAtTarget(Bullet& bullet, float maxAngle, float spread)
        : _bullet(bullet),
          _maxAngle(maxAngle),
          _spread(spread) {}

    void UpdatePhysics(float) override {
        auto& body = _bullet.Body();
        const auto* target = _bullet.Collider()->ActiveCollision();
        // For the same spread this swings twice as wide as Jitter: 10 gives -10 to 10.
        if (!target) return body.Turn(_restingRotation + (2 * _bullet.Scene().Random().NextFloat() - 1) * _spread);
        const float rotation = RotationToward(body, *target);
        // Only an attached beam is limited, since its rotation is measured from the parent. A free
        // beam's is a world angle, for which a limit around zero would mean nothing.
        body.Turn(body.Parent() ? std::clamp(rotation, -_maxAngle, _maxAngle) : rotation);
    }

private:
    Bullet& _bullet;
    const float _maxAngle;
    const float _spread;
    // Read once, at construction, so the parent counts as it is then. `_bullet` must stay declared
    // above it.
    const float _restingRotation = RestingRotation(_bullet.Body());
};

class Tractor final : public MotionController {
public:
    Tractor(Bullet& bullet, float maxDistance) : _bullet(bullet), _maxDistance(maxDistance) {}

    void UpdatePhysics(float) override {
        // A target is kept until it is no longer active. If the joint goes before that, the beam
        // returns to rest and doesn't tie the target anew.
        if (!IsActive(_target)) Grab(_bullet.Collider()->ActiveCollision());
        const bool holds = IsActive(_target) && _joint && _joint->IsActive();
        _bullet.Body().Turn(holds ? RotationToward(_bullet.Body(), *_target) : _restingRotation);
    }

private:
    // A shield has no body to tie, so the beam takes the ship behind it.
    void Grab(Unit* target) {
        _target = Share(target);
        // The old tie goes even if nothing new is hit.
        _joint = nullptr;
        if (!IsActive(target) || !IsActive(_bullet.Owner())) return;
        const auto& ship = _bullet.Owner()->Body();
        const auto& load = target->Body().Root();
        // When the load is the owner's own body, there are no two bodies to tie.
        if (&ship != &load) _joint = CreateDistanceJoint(ship, load, _maxDistance);
    }

    Bullet& _bullet;
    const float _maxDistance;
    const float _restingRotation = RestingRotation(_bullet.Body());
    std::shared_ptr<Unit> _target;
    std::unique_ptr<Engine::Joint> _joint;
};

class MovingBeam final : public MotionController {
public:
    MovingBeam(Bullet& bullet, const BeamFlight& flight, std::unique_ptr<MotionController> inner)
        : _bullet(bullet),
          _flight(flight),
          _inner(std::move(inner)) {
        // The collider must already be in place when this controller is made.
        SetLength(0);
    }

    void UpdatePhysics(float elapsedTime) override {
        switch (_state) {
        case State::Initial:
            // Adding the difference gives the beam its shooter's velocity, so it moves along with
            // the shooter while it grows.
            _bullet.Body().ApplyAcceleration(_flight.ParentVelocity - _bullet.Body().Velocity());
            _state = State::Starting;
            return;
        case State::Starting: return Grow(elapsedTime);
        case State::Moving: return Travel(elapsedTime);
        }
    }

private:
    enum class State { Initial, Starting, Moving };

    void Grow(float elapsedTime) {
        _growTime += elapsedTime;
        const float length = _growTime * _flight.Speed;
        // At speed 50 and a MaxLength of 10, growing takes 0.2 seconds. A smaller MaxRange caps
        // the length but doesn't shorten this time.
        if (length >= _flight.MaxLength) {
            _state = State::Moving;
            _bullet.Body().ApplyAcceleration(Direction(_bullet.Body().Rotation()) * _flight.Speed);
        }
        SetLength(std::min({length, _flight.MaxLength, _flight.MaxRange}));
        // Growing costs no life, so the flight time begins to run with the travel.
        _bullet.Lifetime().Restore();
    }

    void Travel(float elapsedTime) {
        if (_inner) _inner->UpdatePhysics(elapsedTime);
        // The beam is no longer than the way it can still fly: at speed 50 with 0.1 seconds left,
        // that is 5.
        const float wayLeft = _bullet.Lifetime().Left() * _flight.Speed;
        if (_flight.MaxLength > wayLeft) SetLength(wayLeft);
    }

    void SetLength(float length) { _bullet.Collider()->SetMaxRange(length); }

    Bullet& _bullet;
    const BeamFlight _flight;
    std::unique_ptr<MotionController> _inner;
    State _state = State::Initial;
    float _growTime = 0;
};

} // namespace

std::unique_ptr<MotionController> BeamController(Bullet& bullet, float spread, float rotationOffset) {
    return std::make_unique<Jitter>(bullet, spread, rotationOffset);
}

std::unique_ptr<MotionController> LookAtTargetController(Bullet& bullet, float maxAngle, float spread) {
    return std::make_unique<LookAtTarget>(bullet, maxAngle, spread);
}

std::unique_ptr<MotionController> TractorBeamController(Bullet& bullet, float maxDistance) {
    return std::make_unique<Tractor>(bullet, maxDistance);
}

std::unique_ptr<MotionController> MovingBeamController(Bullet& bullet, const BeamFlight& flight,
                                                       std::unique_ptr<MotionController> inner) {
    return std::make_unique<MovingBeam>(bullet, flight, std::move(inner));
}

} // namespace Combat
