#pragma once

#include "combat/collision/CollisionBehaviours.h"
#include "combat/units/Unit.h"
#include "combat/views/View.h"

namespace Combat {

// An obstacle that can't be damaged, and rams the enemies of its side.
class StaticPlatform : public Unit {
public:
    StaticPlatform(Combat::Scene& scene, UnitSide side, std::shared_ptr<Combat::Body> body,
                   std::unique_ptr<Combat::View> view)
        : Unit(scene, {UnitClass::Platform, side}, std::move(body), std::move(view)) {
        SetCollisionBehaviour(DefaultCollisionBehaviour(1));
    }
};

} // namespace Combat
