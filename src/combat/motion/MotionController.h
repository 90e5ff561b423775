#pragma once

namespace Combat {

// Steers a unit that has no engine: a missile, a beam, a satellite. It runs before the unit's body moves.
class MotionController {
public:
    virtual ~MotionController() = default;
    virtual void UpdatePhysics(float elapsedTime) = 0;
};

} // namespace Combat
