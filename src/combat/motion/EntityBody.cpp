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

void EntityBody::Move(Vector2 position) {
    if (IsFinite(position)) _position = position;
    TakeTimeSince(_positionStep);
}

void EntityBody::Turn(float rotation) {
    if (std::isfinite(rotation)) _rotation = rotation;
    TakeTimeSince(_rotationStep);
}

void EntityBody::ApplyAcceleration(Vector2 acceleration) {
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

float EntityBody::TakeTimeSince(std::int64_t& step) const {
    if (!_scene) return 0;
    return static_cast<float>(_scene->Step() - std::exchange(step, _scene->Step())) * Scene::StepLength;
}

} // namespace Combat
