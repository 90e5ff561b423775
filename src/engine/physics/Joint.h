#pragma once

#include "common/math/Vector2.h"

#include <memory>

class b2Joint;
struct b2JointDef;

namespace Engine {

class RigidBody;

// Ties two rigid bodies together for as long as it lives, or until one of them ends.
// An anchor is in world units from its body's centre, and turns with the body.
class Joint {
public:
    // The bodies may come closer and collide, but not move further apart.
    static std::unique_ptr<Joint> Rope(RigidBody& first, RigidBody& second, float maxDistance);
    // The angles are counted from the bodies' present rotations. The two don't collide.
    static std::unique_ptr<Joint> Hinge(RigidBody& first, Common::Vector2 firstAnchor, RigidBody& second,
                                        Common::Vector2 secondAnchor, float minAngle, float maxAngle);
    // Pins the first body's centre to the second.
    static std::unique_ptr<Joint> Weld(RigidBody& first, RigidBody& second, Common::Vector2 secondAnchor, bool collide);

    Joint(const Joint&) = delete;
    Joint& operator=(const Joint&) = delete;
    ~Joint();

    bool IsActive() const { return _joint != nullptr; }
    float Angle() const;    // of a hinge, in degrees
    float Distance() const; // between the centres of the bodies

private:
    friend class PhysicsWorld;
    Joint(b2JointDef& definition, RigidBody& first, RigidBody& second);

    b2Joint* _joint = nullptr;
};

} // namespace Engine
