#pragma once

#include "combat/collision/Impact.h"

#include <functional>
#include <vector>

namespace Combat {

// How two units met.
struct CollisionData {
    bool IsNew = false;     // the first report of this contact
    float TimeInterval = 0; // the length of the step that reported it
    Vector2 RelativeVelocity;
    Vector2 Position; // in the world

    static CollisionData FromObjects(const Unit& first, const Unit& second, Vector2 position, bool isNew,
                                     float timeInterval);
};

// One contact as the unit that reported it sees it. Its actions fill the two impacts, and each unit then applies its
// own.
struct Collision {
    Unit& Self;
    Unit& Target;
    const CollisionData& Data;
    Impact SelfImpact;
    Impact TargetImpact;
};

using CollisionAction = std::function<void(Collision&)>;

// What a unit does to whatever it touches. Later actions see what earlier ones wrote.
using CollisionBehaviour = std::vector<CollisionAction>;

// Runs the behaviour of the first unit and delivers the impacts. When both units report a touch, this runs once for
// each. What an action throws is logged and ends only this contact.
void ProcessCollision(Unit& first, Unit& second, const CollisionData& data);

} // namespace Combat
