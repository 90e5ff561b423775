#pragma once

#include "combat/ships/Modifications.h"
#include "combat/ships/System.h"
#include "constructor/stats/ShipSpecification.h"

namespace Combat {

// A system of a ship that is no weapon: a booster, a shield, a cloak, a teleporter. Pilots find it by its class.
class Device : public System, public Modification {
public:
    Device(Ship& ship, const Constructor::DeviceData& data);

    GameDatabase::DeviceClass DeviceClass() const { return _stats.DeviceClass; }
    template <class... Classes> bool Is(Classes... classes) const { return ((DeviceClass() == classes) || ...); }
    const GameDatabase::DeviceStats& Stats() const { return _stats; }

    virtual void Deactivate() {} // It does nothing for a device that is never on.

protected:
    bool CanAfford() const;
    bool TryPay(float seconds = 1); // It takes the cost once, or for so many seconds.
    // Whether it is pressed, ready and paid for. A use begins with this.
    bool TryUse() { return Active && CanBeActivated() && TryPay(); }

    Ship& _ship;
    const GameDatabase::DeviceStats _stats;
    float _energyCost = _stats.EnergyConsumption;
};

} // namespace Combat
