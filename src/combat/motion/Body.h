#pragma once

#include "combat/Forward.h"
#include "combat/motion/Angles.h"

#include <memory>

namespace Engine {
class RigidBody;
}

namespace Combat {

// How a body begins. With a parent, position and rotation are in the parent's frame, where the parent is 1 wide.
struct BodyOptions {
    Body* Parent = nullptr;
    Vector2 Position;
    float Rotation = 0;
    float Scale = 1; // the diameter
    Vector2 Velocity;
    float AngularVelocity = 0;
    float Weight = 0;
    float Offset = 0; // The world position lies this far ahead of the position, as a muzzle does of its mount.
};

// Where a unit is, how it moves, how large and how heavy it is.
//
// A plain `Body` stays where it is put and passes forces to its parent. An `EntityBody` flies on by itself, and a
// `RigidBodyAdapter` is pushed about by physics. Bodies are shared, because a beam or an effect that hangs on one may
// outlive its unit.
class Body : public std::enable_shared_from_this<Body> {
public:
    explicit Body(const BodyOptions& options);
    Body(const Body&) = delete;
    Body& operator=(const Body&) = delete;
    virtual ~Body() = default;

    Body* Parent() const { return _parent.get(); }
    Body& Root(); // the top of the chain of parents

    Vector2 Position() const { return _position; }
    float Rotation() const { return _rotation; }
    float Offset() const { return _offset; }
    Vector2 Velocity() const { return _velocity; }
    float AngularVelocity() const { return _angularVelocity; }
    float Weight() const { return _weight; }
    float Scale() const { return _scale; }

    Vector2 WorldPosition() const { return _parent || _offset != 0 ? ComposePosition() : _position; }
    Vector2 WorldPositionNoOffset() const { return _parent ? _parent->ToWorld(_position) : _position; }
    float WorldRotation() const { return _parent ? _rotation + _parent->WorldRotation() : _rotation; } // not wrapped
    Vector2 WorldVelocity() const;
    float WorldAngularVelocity() const;
    float WorldScale() const { return _parent ? _scale * _parent->WorldScale() : _scale; }
    float TotalWeight() const { return _parent ? _weight + _parent->TotalWeight() : _weight; }

    Vector2 ToWorld(Vector2 childPosition) const;
    Vector2 WorldPositionToLocal(Vector2 worldPosition) const;
    float WorldRotationToLocal(float worldRotation) const { return worldRotation - WorldRotation(); }
    Vector2 ChildPosition(Vector2 position) const; // moved ahead by this body's offset

    // The pose in this frame, which lies between two physics steps.
    Vector2 VisualPosition() const { return _position + _visualLead; }
    float VisualRotation() const { return _rotation + _visualTurn; }
    Vector2 VisualWorldPosition() const;
    Vector2 VisualWorldPositionNoOffset() const;
    float VisualWorldRotation() const;

    virtual void Move(Vector2 position);
    virtual void Turn(float rotation);
    void SetSize(float scale) { _scale = scale; }
    void SetOffset(float offset) { _offset = offset; }
    virtual void SetWeight(float weight) { _weight = weight; }

    // These change the velocity at once. Whoever accelerates over time multiplies by the length of the step.
    virtual void ApplyAcceleration(Vector2) {}
    virtual void ApplyAngularAcceleration(float) {}
    virtual void ApplyForce(Vector2 worldPosition, Vector2 impulse);

    virtual Engine::RigidBody* Rigid() const { return nullptr; }

    virtual void BeginStep() {} // before any unit has its turn
    virtual void UpdatePhysics() {}
    virtual void UpdateView(float sinceStep);
    virtual void Dispose() {} // The body leaves the scene and keeps its last pose.

protected:
    std::shared_ptr<Body> _parent;
    Vector2 _position;
    float _rotation;
    float _offset;
    Vector2 _velocity;
    float _angularVelocity;
    float _weight;
    float _scale;
    Vector2 _visualLead;
    float _visualTurn = 0;

private:
    Vector2 ComposePosition() const;
    Vector2 ToVisualWorld(Vector2 childPosition) const;
};

} // namespace Combat
