#pragma once

#include "combat/objects/tails/TailSegment.h"

namespace Combat {

class DamageIndicator;

// A link of the older tail. Once it is shot to pieces, its wreck stays in the chain and nothing hits it any more.
class WormSegment : public TailSegment {
public:
    WormSegment(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view, float hitPoints);

    bool Enabled() const { return !_isBlown; }
    // A tail has one indicator, which the segment that owns it keeps going.
    void SetDamageIndicator(std::shared_ptr<DamageIndicator> indicator, bool isOwner);

    void Affect(const Impact& impact, Unit* source) override;

private:
    float DistanceBehindParent() const override { return _hinge.ParentOffset + _hinge.Offset; }
    bool IsInPlace() const override;

    void OnUpdatePhysics(float elapsedTime) override;
    void OnUpdateView(float elapsedTime) override;
    void OnDispose() override;

    float _hitPoints;
    bool _isBlown = false;
    std::shared_ptr<DamageIndicator> _indicator;
    bool _ownsIndicator = false;
};

} // namespace Combat
