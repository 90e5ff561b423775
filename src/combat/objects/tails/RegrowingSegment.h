#pragma once

#include "combat/objects/tails/TailSegment.h"

#include <functional>

namespace Combat {

// A link of the tail that grows back. Each link grows the next one, and grows it again a while after it is lost.
//
// Damage to any link wears the tail down from its tip. The first two links are fixed: they can't be shot off, and pass
// on to the ship what the tail can't take. Any other is torn off by heavy fire, and all behind it then drift and die.
class RegrowingSegment : public TailSegment {
public:
    // What all links of one tail share.
    struct Plan {
        int Length = 1;
        float HitPoints = 0; // of each link
        float RespawnCooldown = 0;
        // It makes the link that follows this one and attaches it.
        std::function<std::shared_ptr<RegrowingSegment>(RegrowingSegment& parent, bool isRespawn)> Grow;
    };

    // The first link has the index 1. A link that replaces a lost one grows its follower slowly.
    RegrowingSegment(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view, Plan plan,
                     int index, bool isRespawn);

    const Plan& TailPlan() const { return _plan; }
    int Index() const { return _index; }
    int MaxLength() const { return _plan.Length; }
    int Length() const; // from this link to the tip
    RegrowingSegment* NextSegment() const { return Combat::IsActive(_next) ? _next.get() : nullptr; }

    void Destroy() override;
    void Affect(const Impact& impact, Unit* source) override;

private:
    float DistanceBehindParent() const override { return 1; }
    bool IsInPlace() const override;
    void OnUpdatePhysics(float elapsedTime) override;
    void OnDispose() override;

    bool IsFixed() const;
    bool IsAttached() const { return Combat::IsActive(_parent); }
    bool IsSelfDestructing() const { return _timeToSelfDestruct > 0; }
    void InitiateSelfDestruct();
    bool TryDealDamage(float& damage); // It lowers the damage by what it takes, and answers whether that was all.
    void UpdateChildren(float elapsedTime);

    const Plan _plan;
    const int _index;
    bool _hasGrownBefore;
    float _timeToSpawn;
    float _hitPoints = _plan.HitPoints;
    float _recentDamage = 0;
    float _timeToSelfDestruct = 0;
    std::shared_ptr<RegrowingSegment> _next;
};

} // namespace Combat
