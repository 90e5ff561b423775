#pragma once

#include "combat/objects/companions/AuxiliaryUnit.h"

namespace Combat {

// A bubble or a screen that hangs on a ship and pays for damage with the ship's energy. It lights up when it is hit.
// When the energy doesn't suffice, it goes off and the rest of the hit reaches the ship.
class EnergyShield : public AuxiliaryUnit {
public:
    struct Options {
        float EnergyConsumption = 1; // for each point of damage
        Common::Color Color;
        float RestingOpacity = 1;
    };

    EnergyShield(Ship& owner, std::shared_ptr<Combat::Body> body, std::unique_ptr<Combat::View> view,
                 const Options& options);

    void SetEnabled(bool isEnabled) override;
    void OnCollision(Impact& impact, Unit& other, const CollisionData&) override;

private:
    void OnUpdatePhysics(float elapsedTime) override;
    void OnUpdateView(float elapsedTime) override;

    float Absorb(Impact& impact); // It answers how much damage it has paid for.

    const Options _options;
    const float _corrosiveResistance;
    float _timeFromLastHit = 100;
    float _power = 0; // It fades from 0, off, to 1.
};

} // namespace Combat
