#pragma once

#include "combat/units/Unit.h"

namespace Combat {

// Something to pick up before it fades. Nearby, it flies to the player's ship.
// Its triggers get `OnActivate` when it is collected, and `OnDestroy` when it is lost.
class Loot : public Unit {
public:
    Loot(Combat::Scene& scene, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view, float lifetime,
         float magnetRadius);

    void Destroy() { Explode(); }
    void Vanish() override { Leave(UnitState::Destroyed); }
    void OnCollision(Impact& impact, Unit& other, const CollisionData&) override;

private:
    void OnUpdatePhysics(float elapsedTime) override;
    void OnUpdateView(float elapsedTime) override;

    const float _lifetime;
    const float _magnetRadius;
    float _elapsedTime = 0;
};

} // namespace Combat
