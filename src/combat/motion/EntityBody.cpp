/*
 * Moves a body by its own velocity and spin, without physics. Position and rotation each carry the
 * step at which they were last right, and an update multiplies the speed by the time since then.
 * Setting a pose at an earlier step thus makes the next update cover the steps between.
 */
#include "combat/motion/EntityBody.h"

#include "combat/units/Scene.h"

#include <utility>

namespace Combat {

EntityBody::EntityBody(const Scene& scene, const BodyOptions& options)
    : Body(options),
      _scene(&scene),
      _positionStep(scene.Step()),
      _rotationStep(scene.Step()) {
    _rotation = options.Rotation;
}

void EntityBody::SetPosition(Vector2 position, std::int64_t step) {
    if (IsFinite(position)) _position = position;
    _positionStep = step;
}

void EntityBody::SetRotation(float rotation, std::int64_t step) {
    if (std::isfinite(rotation)) _rotation = rotation;
    _rotationStep = step;
}

void EntityBody::ApplyAcceleration(Vector2 acceleration) {
    // The sum is tested, not the summand, so an overflow is refused too and the old velocity
    // stays.
    if (IsFinite(_velocity + acceleration)) _velocity += acceleration;
}

void EntityBody::ApplyAngularAcceleration(float acceleration) {
    if (std::isfinite(_angularVelocity + acceleration)) _angularVelocity += acceleration;
}

void EntityBody::UpdatePhysics() {
    if (_parent) return;
    _position += _velocity * TakeTimeSince(_positionStep);
    _rotation += _angularVelocity * TakeTimeSince(_rotationStep);
}

void EntityBody::UpdateView(float sinceStep) {
    if (_parent) return;
    Body::UpdateView(sinceStep);
    _visualLead += VisualVelocity * sinceStep;
}

std::int64_t EntityBody::PresentStep() const {
    return _scene ? _scene->Step() : 0;
}

float EntityBody::TakeTimeSince(std::int64_t& step) const {
    if (!_scene) return 0;
    // The exchange hands out the old step and stores the present one: from step 10 to 13 it gives
    // three step lengths, and a second call in the same step gives 0.
    return static_cast<float>(_scene->Step() - std::exchange(step, _scene->Step())) * Scene::StepLength;
}

} // namespace Combat
