#include "combat/motion/Body.h"

namespace Combat {

Body::Body(const BodyOptions& options)
    : _parent(options.Parent ? options.Parent->shared_from_this() : nullptr),
      _position(options.Position),
      _rotation(NormalizeAngle(options.Rotation)),
      _offset(options.Offset),
      _velocity(options.Velocity),
      _angularVelocity(options.AngularVelocity),
      _weight(options.Weight),
      _scale(options.Scale) {}

Body& Body::Root() {
    return _parent ? _parent->Root() : *this;
}

Vector2 Body::ComposePosition() const {
    const auto position = _offset != 0 ? _position + Direction(_rotation) * _offset : _position;
    return _parent ? _parent->ToWorld(position) : position;
}

Vector2 Body::WorldVelocity() const {
    return _parent ? _parent->Velocity() + Transform(_velocity, _parent->WorldRotation()) : _velocity;
}

float Body::WorldAngularVelocity() const {
    return _parent ? _angularVelocity + _parent->WorldAngularVelocity() : _angularVelocity;
}

Vector2 Body::ToWorld(Vector2 childPosition) const {
    return WorldPosition() + Transform(childPosition, WorldRotation()) * WorldScale();
}

Vector2 Body::WorldPositionToLocal(Vector2 worldPosition) const {
    const float scale = WorldScale();
    return scale != 0 ? Transform((worldPosition - WorldPosition()) / scale, -WorldRotation()) : Vector2{};
}

Vector2 Body::ChildPosition(Vector2 position) const {
    return {_scale != 0 ? position.X + _offset / _scale : position.X, position.Y};
}

Vector2 Body::ToVisualWorld(Vector2 childPosition) const {
    return VisualWorldPosition() + Transform(childPosition, VisualWorldRotation()) * WorldScale();
}

Vector2 Body::VisualWorldPosition() const {
    const auto position = _offset != 0 ? VisualPosition() + Direction(VisualRotation()) * _offset : VisualPosition();
    return _parent ? _parent->ToVisualWorld(position) : position;
}

Vector2 Body::VisualWorldPositionNoOffset() const {
    return _parent ? _parent->ToVisualWorld(VisualPosition()) : VisualPosition();
}

float Body::VisualWorldRotation() const {
    return _parent ? VisualRotation() + _parent->VisualWorldRotation() : VisualRotation();
}

void Body::Move(Vector2 position) {
    _position = position;
}

void Body::Turn(float rotation) {
    _rotation = NormalizeAngle(rotation);
}

void Body::ApplyForce(Vector2 worldPosition, Vector2 impulse) {
    if (_parent) _parent->ApplyForce(worldPosition, impulse);
}

void Body::UpdateView(float sinceStep) {
    _visualLead = _velocity * sinceStep;
    _visualTurn = _angularVelocity * sinceStep;
}

} // namespace Combat
