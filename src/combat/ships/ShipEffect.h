#pragma once

#include "combat/ships/Modifications.h"
#include "combat/units/Triggers.h"

namespace Combat {

// A state that is put on a ship from outside. It ends when it is no longer alive.
class ShipEffect : public Modification {
public:
    virtual bool IsAlive() const { return true; }
    virtual void UpdatePhysics(Ship& ship, float elapsedTime) = 0;
    virtual void UpdateView(Ship&, float /* elapsedTime */) {}
};

// The ship lies still, can use nothing, and vanishes when the time is up.
class ShipRetreatEffect : public ShipEffect {
public:
    // The triggers get `OnActivate` at once and `OnDeactivate` at the end.
    ShipRetreatEffect(float cooldown, UnitTriggers triggers);

    bool IsAlive() const override { return _elapsedTime < _cooldown; }
    void UpdatePhysics(Ship& ship, float elapsedTime) override;
    void UpdateView(Ship&, float elapsedTime) override { _triggers.UpdateView(elapsedTime); }
    void ModifyEngine(EngineData& data) override;
    bool CanActivateSystem(const System&) const override { return false; }

private:
    float _cooldown;
    float _elapsedTime = 0;
    UnitTriggers _triggers;
};

// The ship vanishes when it is this far from the player's.
class ShipVanishEffect : public ShipEffect {
public:
    explicit ShipVanishEffect(float maxDistance) : _maxDistance(maxDistance) {}
    void UpdatePhysics(Ship& ship, float elapsedTime) override;

private:
    float _maxDistance;
};

} // namespace Combat
