#pragma once

#include "combat/ships/Ship.h"

namespace Combat {

// A flare that passes for a ship, and an important one, until it burns out or is shot down.
class Decoy : public Ship {
public:
    Decoy(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view, float hitPoints,
          float lifetime);

    void Affect(const Impact& impact, Unit* source) override;
    void Destroy() { Explode(); }
    void Vanish() override { Leave(UnitState::Destroyed); }

private:
    void OnUpdatePhysics(float elapsedTime) override;
    void OnUpdateView(float elapsedTime) override;

    float _hitPoints;
    const float _lifetime;
    float _elapsedTime = 0;
};

} // namespace Combat
