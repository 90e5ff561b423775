#pragma once

#include "combat/ships/Features.h"
#include "combat/units/Unit.h"

#include <memory>

namespace Engine {
class Joint;
}

namespace Combat {

// One link of a ship's tail, on a hinge behind the ship or behind the link before it. It takes hits as a ship does, but
// is none: it has no controls, stats, engine, systems or radio.
class TailSegment : public Unit {
public:
    static constexpr float Taper = 0.95f; // Each link is this much smaller and lighter than what it hangs on.

    // The hinge lies `ParentOffset` behind the parent and `Offset` ahead of the segment, each in its own scale.
    struct Hinge {
        float ParentOffset = 0;
        float Offset = 0;
        float MaxAngle = 0;
    };

    TailSegment(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view);
    ~TailSegment() override;

    void Attach(Unit& parent, const Hinge& hinge); // It puts the segment in line behind the parent.
    static Combat::Features Features() { return {TargetPriority::High, {}}; }
    virtual void Affect(const Impact& impact, Unit* source) = 0; // pushes and damages it
    void OnCollision(Impact& impact, Unit& other, const CollisionData&) final { Affect(impact, &other); }
    virtual void Destroy() { Explode(); }
    void CatchUp() override; // The first link does this for the whole tail.

protected:
    static constexpr float ImpulseFactor = 0.1f;
    static constexpr float BrokenAngle = 90; // No hinge bends this far unless physics has torn it.

    virtual float DistanceBehindParent() const = 0; // where `Attach` puts it, in the parent's scale
    virtual bool IsInPlace() const = 0;

    bool FollowOwner(); // It leaves or is destroyed with its ship, and answers whether it is still there.
    void RemoveDrift(float elapsedTime);
    void OnDispose() override;
    void CutJoint();

    std::shared_ptr<Unit> _parent; // none once it is cut off
    Hinge _hinge;
    std::unique_ptr<Engine::Joint> _joint;

private:
    void EnsurePositionValid(); // When the ship has jumped or the joint has torn, the segment is attached anew.

    std::weak_ptr<TailSegment> _follower;
};

} // namespace Combat
