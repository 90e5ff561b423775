/*
 * Builds Box2D joints between two bodies and owns them. Each factory fills in a definition, and
 * the constructor adds the bodies and a pointer back to the `Joint`. Through that pointer the
 * world clears `_joint` when a body's end takes the joint with it.
 */
#include "engine/physics/Joint.h"

#include "engine/physics/Meters.h"
#include "engine/physics/RigidBody.h"

#include <box2d/box2d.h>

using Common::Vector2;

namespace Engine {

std::unique_ptr<Joint> Joint::Rope(RigidBody& first, RigidBody& second, float maxDistance) {
    b2DistanceJointDef definition;
    // Box2D raises the minimum length to `b2_linearSlop`, and equal limits would make a stiff rod,
    // so the maximum stays above that.
    definition.maxLength = std::max(Bounded(maxDistance) * MetersPerUnit, 2 * b2_linearSlop);
    definition.length = definition.maxLength;
    definition.collideConnected = true;
    return std::unique_ptr<Joint>(new Joint(definition, first, second));
}

std::unique_ptr<Joint> Joint::Hinge(RigidBody& first, Vector2 firstAnchor, RigidBody& second, Vector2 secondAnchor,
                                    float minAngle, float maxAngle) {
    b2RevoluteJointDef definition;
    definition.localAnchorA = ToMeters(firstAnchor);
    definition.localAnchorB = ToMeters(secondAnchor);
    // Makes the present pose angle 0: bodies at 30 and 50 degrees get a reference of 20.
    definition.referenceAngle = second._body->GetAngle() - first._body->GetAngle();
    definition.enableLimit = true;
    definition.lowerAngle = std::min(Bounded(minAngle), Bounded(maxAngle)) * RadiansPerDegree;
    definition.upperAngle = std::max(Bounded(minAngle), Bounded(maxAngle)) * RadiansPerDegree;
    return std::unique_ptr<Joint>(new Joint(definition, first, second));
}

std::unique_ptr<Joint> Joint::Weld(RigidBody& first, RigidBody& second, Vector2 secondAnchor, bool collide) {
    b2WeldJointDef definition;
    // The first anchor keeps its default, the body's centre.
    definition.localAnchorB = ToMeters(secondAnchor);
    definition.referenceAngle = second._body->GetAngle() - first._body->GetAngle();
    definition.collideConnected = collide;
    return std::unique_ptr<Joint>(new Joint(definition, first, second));
}

Joint::Joint(b2JointDef& definition, RigidBody& first, RigidBody& second) {
    // Box2D asserts on a joint from a body to itself, so this one stays inactive.
    if (&first == &second) return;
    definition.bodyA = first._body;
    definition.bodyB = second._body;
    definition.userData.pointer = reinterpret_cast<std::uintptr_t>(this);
    _joint = first._body->GetWorld()->CreateJoint(&definition);
}

Joint::~Joint() {
    // `_joint` is null if Box2D has already destroyed it along with a body.
    if (_joint) _joint->GetBodyA()->GetWorld()->DestroyJoint(_joint);
}

float Joint::Angle() const {
    if (!_joint || _joint->GetType() != e_revoluteJoint) return 0;
    return static_cast<b2RevoluteJoint*>(_joint)->GetJointAngle() / RadiansPerDegree;
}

float Joint::Distance() const {
    return _joint ? ToUnits(_joint->GetBodyA()->GetPosition() - _joint->GetBodyB()->GetPosition()).Length() : 0;
}

} // namespace Engine
