#pragma once

#include "combat/ai/Helpers.h"

#include <limits>

namespace Combat {
class ShipControls;
}

// How a behaviour tree steers. A manoeuvre yields when an earlier node has set the thrust in this tick. Those that
// answer a bool say whether the ship is where it should be, and leave it alone then.
namespace Combat::BehaviorTree {

inline constexpr float DegreesPerRadian = 57.29578f;

using Helpers::CourseError;
using Helpers::OffsetTo;

// A ring around a target. Both radii are counted from a third of the two ships' sizes.
struct Band {
    float Min = 0;
    float Max = 0;
};

enum class Spin {
    Nearest, // whichever way needs the lesser turn
    Clockwise,
    CounterClockwise,
};

// Enters the band along a tangent, at full thrust.
bool FlyAround(const Ship& ship, const Ship& target, Band band, Spin spin, ShipControls& controls);
// Flies straight into the band, and brakes so as to stop at its edge.
bool KeepDistance(const Ship& ship, const Ship& target, Band band, ShipControls& controls);
bool TryReachVelocity(const Ship& ship, Vector2 velocity, float tolerance, ShipControls& controls);

struct Pursuit {
    enum class State {
        NoTarget,
        Following, // The enemy is too fast to be intercepted.
        Chasing,
        FullThrottle,
    };

    State Status;
    float TimeToHit = std::numeric_limits<float>::max();
    float DeltaAngle = std::numeric_limits<float>::max(); // how far the ship still has to turn
};

// Sets a collision course for the enemy, which may be null.
Pursuit ChaseAndRam(const Ship& ship, const Ship* enemy, ShipControls& controls);

} // namespace Combat::BehaviorTree
