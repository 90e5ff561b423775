/*
 * A segment holds its parent by a shared pointer and its follower by a weak one, so the two form
 * no ring. Attach places it in line and then makes the joint. CatchUp walks the chain from the
 * ship backwards and attaches again each link that is out of place. After CutJoint there is no
 * parent, and that repair passes the segment by.
 */
#include "combat/objects/tails/TailSegment.h"

#include "combat/motion/Joints.h"
#include "combat/ships/Ship.h"
#include "combat/views/View.h"

namespace Combat {

namespace {
constexpr float SidewaysDrag = 5;
}

TailSegment::TailSegment(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view)
    : Unit(owner.Scene(), {UnitClass::Limb, owner.Side(), &owner}, std::move(body), std::move(view)) {}

TailSegment::~TailSegment() = default;

void TailSegment::Attach(Unit& parent, const Hinge& hinge) {
    _parent = Share(&parent);
    _hinge = hinge;
    if (auto* link = dynamic_cast<TailSegment*>(&parent)) link->_follower = Share(this);

    const auto& ahead = parent.Body();
    Body().Move(ahead.Position() - Direction(ahead.Rotation()) * (DistanceBehindParent() * ahead.Scale()));
    Body().Turn(ahead.Rotation());
    _joint = CreateHingeJoint(ahead, Body(), hinge.ParentOffset, hinge.Offset, -hinge.MaxAngle, hinge.MaxAngle);
}

bool TailSegment::FollowOwner() {
    if (Owner()->State() == UnitState::Inactive) Vanish();
    if (Owner()->State() == UnitState::Destroyed) Destroy();
    return IsActive();
}

void TailSegment::CatchUp() {
    // Only the link on the ship starts the walk. Each link is placed by the one ahead, which must
    // be right first.
    if (_parent.get() != Owner() || !Owner()->IsActive()) return;
    for (auto link = Share(this); Combat::IsActive(link); link = link->_follower.lock()) link->EnsurePositionValid();
}

void TailSegment::EnsurePositionValid() {
    if (!_parent || IsInPlace()) return;

    Attach(*_parent, _hinge);
    auto& body = Body();
    // With no factor for time, the whole difference is applied at once, and the segment takes on
    // its parent's velocity.
    body.ApplyAcceleration(_parent->Body().Velocity() - body.Velocity());
    body.ApplyAngularAcceleration(-body.AngularVelocity());
    body.UpdatePhysics(); // The next link reads the new velocity.
    Collider()->FollowBody();
}

void TailSegment::RemoveDrift(float elapsedTime) {
    const auto heading = Direction(Body().Rotation());
    const Vector2 side{heading.Y, -heading.X};
    // A step of 0.02 seconds takes away a tenth of the sideways speed and leaves the speed along
    // the heading alone.
    Body().ApplyAcceleration(side * (-SidewaysDrag * Dot(Body().Velocity(), side) * elapsedTime));
}

void TailSegment::OnDispose() {
    CutJoint();
}

void TailSegment::CutJoint() {
    _joint = nullptr;
    _parent = nullptr;
}

} // namespace Combat
