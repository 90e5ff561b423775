#include "combat/motion/RigidBodyAdapter.h"

#include "combat/units/Scene.h"
#include "common/Trace.h"
#include "engine/physics/RigidBody.h"

#include <utility>

using Engine::RigidBody;

namespace Combat {

RigidBodyAdapter::RigidBodyAdapter(Scene& scene, const BodyOptions& options, SpeedLimit limit)
    : Body(options),
      _rigid(std::make_unique<RigidBody>(scene.Physics(), WorldPositionNoOffset(), WorldRotation(),
                                         _parent ? RigidBody::Motion::Guided : RigidBody::Motion::Free)),
      _limit(limit) {
    _rigid->SetMass(_weight);
    _velocity = {};
    _angularVelocity = 0;
    if (_parent) return;
    _rigid->SetVelocity(options.Velocity);
    _rigid->SetAngularVelocity(options.AngularVelocity);
    RigidBodyAdapter::UpdatePhysics();
}

RigidBodyAdapter::~RigidBodyAdapter() = default;

void RigidBodyAdapter::Move(Vector2 position) {
    if (!IsFinite(position)) return;
    _position = position;
    if (_rigid) _rigid->SetPosition(WorldPositionNoOffset());
}

void RigidBodyAdapter::Turn(float rotation) {
    if (!std::isfinite(rotation)) return;
    _rotation = rotation;
    if (_rigid) _rigid->SetRotation(WorldRotation());
}

void RigidBodyAdapter::SetWeight(float weight) {
    _weight = weight;
    if (_rigid) _rigid->SetMass(weight);
}

void RigidBodyAdapter::ApplyAcceleration(Vector2 acceleration) {
    if (IsFree() && IsFinite(acceleration)) _rigid->SetVelocity(_rigid->Velocity() + acceleration);
}

void RigidBodyAdapter::ApplyAngularAcceleration(float acceleration) {
    if (IsFree() && std::isfinite(acceleration)) _rigid->SetAngularVelocity(_rigid->AngularVelocity() + acceleration);
}

// When contacts arrive, the rigid body has flown on by a step. The point moves with it, or a push at the centre of a
// fast ship would set it spinning.
void RigidBodyAdapter::ApplyForce(Vector2 worldPosition, Vector2 impulse) {
    if (IsFree()) _rigid->ApplyImpulse(_rigid->Position() + (worldPosition - _position), impulse);
}

void RigidBodyAdapter::BeginStep() {
    if (!IsFree()) return;
    _position = _rigid->Position();
    _rotation = _rigid->Rotation();
    // A body at the very origin has often not been placed at all.
    if (_position.SquaredLength() < 1e-10f && !std::exchange(_wasAtOrigin, true))
        Common::EngineLog().LogWarning("zero");
}

void RigidBodyAdapter::UpdatePhysics() {
    if (!_rigid) return;
    if (_parent) {
        _rigid->SetPosition(WorldPositionNoOffset());
        _rigid->SetRotation(WorldRotation());
        return;
    }
    _velocity = _rigid->Velocity();
    _angularVelocity = _rigid->AngularVelocity();
    if (_limit == SpeedLimit::Off || _velocity.SquaredLength() <= MaxVelocity * MaxVelocity) return;
    _velocity *= MaxVelocity / _velocity.Length();
    _rigid->SetVelocity(_velocity);
}

// The rigid body is one step ahead, so the frame lies between the two poses.
void RigidBodyAdapter::UpdateView(float sinceStep) {
    if (!IsFree()) return;
    const float share = sinceStep / Scene::StepLength;
    _visualLead = (_rigid->Position() - _position) * share;
    _visualTurn = DeltaAngle(_rotation, _rigid->Rotation()) * share;
}

void RigidBodyAdapter::Dispose() {
    _rigid.reset();
}

} // namespace Combat
