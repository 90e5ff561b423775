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

bool TailSegment::EnsurePositionValid() {
    if (!_parent || IsInPlace()) return true;

    Attach(*_parent, _hinge);
    Body().ApplyAcceleration(_parent->Body().Velocity() - Body().Velocity());
    Body().ApplyAngularAcceleration(-Body().AngularVelocity());
    return false;
}

void TailSegment::RemoveDrift(float elapsedTime) {
    const auto heading = Direction(Body().Rotation());
    const Vector2 side{heading.Y, -heading.X};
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
