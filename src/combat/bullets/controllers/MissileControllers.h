#pragma once

#include "combat/motion/MotionController.h"

#include <memory>

// What drives a missile. A controller belongs to the bullet that it is made for.
namespace Combat {

class Bullet;

struct Guidance {
    float MaxVelocity = 0;
    float MaxRange = 0;
    bool SmartAim = false; // It flies to where the target will be.
};

// It turns toward an enemy ahead and thrusts along its nose. The heavier the bullet, the lazier it does both.
std::unique_ptr<MotionController> HomingController(Bullet& bullet, const Guidance& guidance);

// It is drawn straight to its target. With `lookForward` it seeks only ahead, and its nose follows its flight.
std::unique_ptr<MotionController> MagneticController(Bullet& bullet, const Guidance& guidance, bool lookForward);

// It thrusts along its nose and seeks nothing.
std::unique_ptr<MotionController> RocketController(Bullet& bullet, float maxVelocity, float acceleration);

} // namespace Combat
