#pragma once

#include "common/math/Vector2.h"

class b2Body;

namespace Engine {

class Hitbox;
class PhysicsWorld;

// A mass that flies on, is pushed and can be tied to others. It collides once it has a solid `Hitbox`.
// Lengths are world units, angles degrees. A number that is NaN counts as 0.
class RigidBody {
public:
    enum class Motion { Free, Guided }; // A guided body is placed by hand and nothing pushes it.

    RigidBody(PhysicsWorld& world, Common::Vector2 position, float rotation, Motion motion = Motion::Free);
    RigidBody(const RigidBody&) = delete;
    RigidBody& operator=(const RigidBody&) = delete;
    ~RigidBody();

    Common::Vector2 Position() const;
    float Rotation() const; // It is not wrapped: two turns to the left are 720.
    Common::Vector2 Velocity() const;
    float AngularVelocity() const;

    void SetPosition(Common::Vector2 position);
    void SetRotation(float rotation);
    void SetVelocity(Common::Vector2 velocity);
    void SetAngularVelocity(float angularVelocity);
    void SetMass(float mass);

    void ApplyImpulse(Common::Vector2 point, Common::Vector2 impulse);

private:
    friend class Hitbox;
    friend class Joint;
    friend class PhysicsWorld;

    void SetShape(const Hitbox& hitbox); // It takes the inertia, and drops the fixtures of the shape before.
    void AddFixtures(Hitbox& hitbox);    // unless it has them already
    void RemoveFixtures();
    void Refilter();
    void UpdateMass();

    b2Body* _body;
    float _mass = 1;
    float _inertiaPerMass = 0.125f; // of a disc that is one unit wide
};

} // namespace Engine
