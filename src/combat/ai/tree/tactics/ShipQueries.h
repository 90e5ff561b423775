#pragma once

#include "combat/ai/tree/tactics/AttackRange.h"
#include "combat/Forward.h"

#include <memory>

namespace Combat::BehaviorTree {

// The lesser of engine power and turn rate. It is 0 for a star base, whatever engines it carries.
float Mobility(const Ship& ship);
inline constexpr float MinMobility = 0.1f;

// Of the weapons that do anything to a ship.
AttackRange CalculateAttackRange(const Ship& ship);

// Keeps how far a target can shoot, and measures again only when the target changes.
class MeasuredTarget {
public:
    // It answers whether there is a target. One that was active when it was measured still counts after it has left.
    bool Follow(const std::shared_ptr<Ship>& target);
    float AttackRadius() const { return _attackRadius; }

private:
    std::shared_ptr<Ship> _target;
    float _attackRadius = 0;
};

} // namespace Combat::BehaviorTree
