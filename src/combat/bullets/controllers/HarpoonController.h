#pragma once

#include "combat/Forward.h"
#include "combat/motion/MotionController.h"
#include "engine/physics/Joint.h"

#include <memory>

namespace Combat {

class Bullet;

// Ties a harpoon to whoever fired it and hooks it into what it touches. A rope that is pulled too far tears.
class HarpoonController final : public MotionController {
public:
    HarpoonController(Bullet& bullet, Unit& shooter, float maxDistance);
    void UpdatePhysics(float elapsedTime) override;

private:
    bool TryHook(Unit* target);
    void DropRope();

    Bullet& _bullet;
    std::shared_ptr<Unit> _shooter;
    const float _maxDistance;
    std::shared_ptr<Unit> _target;
    std::unique_ptr<Engine::Joint> _rope;
    std::unique_ptr<Engine::Joint> _hook;
};

} // namespace Combat
