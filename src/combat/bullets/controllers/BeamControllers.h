#pragma once

#include "combat/Forward.h"
#include "combat/motion/MotionController.h"

#include <memory>

// What points and stretches a beam. A controller belongs to the bullet that it is made for.
namespace Combat {

class Bullet;

// An attached beam jitters within the spread.
std::unique_ptr<MotionController> BeamController(Bullet& bullet, float spread, float rotationOffset);

// The beam stays on what it has hit, as far as the angle allows. Until then it jitters by the spread to either side.
std::unique_ptr<MotionController> LookAtTargetController(Bullet& bullet, float maxAngle, float spread);

// The beam ties what it hits to its owner, as with a rope of that length.
std::unique_ptr<MotionController> TractorBeamController(Bullet& bullet, float maxDistance);

struct BeamFlight {
    float MaxLength = 0;
    float Speed = 0;
    float MaxRange = 0;
    Vector2 ParentVelocity;
};

// A short beam that flies: it grows out of the muzzle, travels, and shrinks at the end of its life. The inner
// controller, if there is one, steers it while it travels.
std::unique_ptr<MotionController> MovingBeamController(Bullet& bullet, const BeamFlight& flight,
                                                       std::unique_ptr<MotionController> inner);

} // namespace Combat
