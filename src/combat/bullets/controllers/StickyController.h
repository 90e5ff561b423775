#pragma once

#include "combat/Forward.h"
#include "combat/motion/MotionController.h"

#include <memory>

namespace Combat {

class Bullet;

// Sticks a mine to the first thing that it touches, and detonates it after the fuse time. It vanishes with its target.
class StickyController final : public MotionController {
public:
    StickyController(Bullet& bullet, float fuseTime) : _bullet(bullet), _timeLeft(fuseTime) {}
    void UpdatePhysics(float elapsedTime) override;

private:
    bool TryStick(Unit* target);
    void Follow(const Body& target);

    Bullet& _bullet;
    float _timeLeft;
    std::shared_ptr<Unit> _target;
    Vector2 _position; // Both are relative to the target.
    float _rotation = 0;
};

} // namespace Combat
