#pragma once

#include "combat/collision/colliders/Collider.h"

#include <vector>

namespace Engine {
class Hitbox;
}

namespace Combat {

// Reports in every step all that is within `MaxRange`. It has no shape, so nothing hits it.
class CircleCollider final : public Collider {
public:
    using Collider::Collider;
    void UpdatePhysics(float elapsedTime) override;

private:
    std::vector<const Engine::Hitbox*> _found;
    std::vector<std::shared_ptr<Combat::Unit>> _current;
    std::vector<std::shared_ptr<Combat::Unit>> _previous;
};

} // namespace Combat
