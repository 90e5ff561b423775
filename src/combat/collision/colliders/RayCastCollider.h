#pragma once

#include "combat/collision/colliders/Collider.h"
#include "engine/physics/PhysicsWorld.h"

#include <vector>

namespace Combat {

// The collider of a beam: a ray along the unit's heading, up to `MaxRange`. The beam's length becomes the size of the
// unit's view and the offset of its body, so the body's world position is the beam's end.
class RayCastCollider final : public Collider {
public:
    // A beam that passes through reports all that it meets, the farthest first.
    explicit RayCastCollider(Combat::Unit& unit, bool passThrough = false)
        : Collider(unit),
          _passesThrough(passThrough) {}

    void SetMaxRange(float range) override;
    void UpdatePhysics(float elapsedTime) override;

private:
    void ProcessHit(Combat::Unit& target, Vector2 point, float distance, float elapsedTime, bool isFirst);
    void SetLength(float length);

    const bool _passesThrough;
    bool _isLengthStale = true;
    std::vector<Engine::PhysicsWorld::RayHit> _hits;
};

} // namespace Combat
