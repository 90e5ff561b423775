#pragma once

#include "combat/Forward.h"

#include <memory>

namespace Combat {

class AreaFactory;
class EffectFactory;
class Sounds;
class Templates;

// What the bullets of one weapon, and all that they spawn, have in common.
//
// Ammunition may spawn itself many times over, which would never end. So a family has only so many bullets in flight,
// and only so many kinds of them.
class BulletFamily {
public:
    static constexpr int MaxNestingLevel = 100;
    static constexpr int MostBullets = 2500;
    static constexpr int MostFactories = 2500;
    static constexpr int MostUnits = 10'000; // in the whole battle, where many weapons fire such ammunition

    struct Services {
        Combat::Scene& Scene;
        Combat::Templates& Templates;
        EffectFactory& Effects;
        Combat::Sounds& Sounds;
        AreaFactory& Areas;
    };

    BulletFamily(const Services& services, Ship& owner) : Battle(services), Owner(owner) {}

    const Services Battle;
    Ship& Owner;

    // A bullet holds its slot for as long as it exists. Each of these logs its first refusal.
    std::shared_ptr<void> TryTakeSlot();
    bool TryAddFactory();

private:
    void ReportOverflow();

    std::shared_ptr<void> _slot = std::make_shared<char>(); // Its other holders are the bullets in flight.
    int _factoryCount = 0;
    bool _hasOverflowed = false;
};

} // namespace Combat
