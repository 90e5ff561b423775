/*
 * Ties two rigid bodies together by a rope, a hinge or a weld, working out from their scales and
 * poses where the joint takes hold. The caller owns the joint and must expect null.
 */
#include "combat/motion/Joints.h"

#include "combat/motion/Body.h"
#include "engine/physics/RigidBody.h"

using Engine::Joint;

namespace Combat {

std::unique_ptr<Joint> CreateDistanceJoint(const Body& body, const Body& other, float maxDistance) {
    if (!body.Rigid() || !other.Rigid()) return nullptr;
    return Joint::Rope(*body.Rigid(), *other.Rigid(), maxDistance);
}

std::unique_ptr<Joint> CreateHingeJoint(const Body& body, const Body& other, float offset, float connectedOffset,
                                        float minAngle, float maxAngle) {
    if (!body.Rigid() || !other.Rigid()) return nullptr;
    return Joint::Hinge(*body.Rigid(), {-offset * body.Scale(), 0}, *other.Rigid(),
                        {connectedOffset * other.Scale(), 0}, minAngle, maxAngle);
}

std::unique_ptr<Joint> CreateFixedJoint(const Body& body, const Body& other, bool enableCollision) {
    if (!body.Rigid() || !other.Rigid()) return nullptr;
    const auto offset = body.Rigid()->Position() - other.Rigid()->Position();
    const float distance = offset.Length();
    Vector2 anchor;
    // With a distance of 10 and a scale of 3, the anchor lies 7 from the other's centre toward the
    // body, turned into the other's own frame. Closer than its scale, the anchor keeps its
    // default, which also keeps a distance of 0 out of the division.
    if (distance > body.Scale())
        anchor = Transform(offset * ((distance - body.Scale()) / distance), -other.Rigid()->Rotation());
    return Joint::Weld(*body.Rigid(), *other.Rigid(), anchor, enableCollision);
}

} // namespace Combat
