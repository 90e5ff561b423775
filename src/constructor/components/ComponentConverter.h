#pragma once

#include "constructor/components/IntegratedComponent.h"

namespace Constructor {

// A component as the builder installs it. Barrels are counted over the whole ship, satellites last.
struct ComponentSpec {
    ComponentInfo Info;
    int BarrelId;
    int KeyBinding;
    int Behaviour;
};

// Turns an installed component into what is built. `firstBarrelId` is that of the hull or satellite that it is on.
using ComponentConverter = std::function<ComponentSpec(const IntegratedComponent& component, int firstBarrelId)>;

ComponentSpec ConvertComponent(const IntegratedComponent& component, int firstBarrelId);

// Gives strong enemies better modifications. It draws for every component, so the same seed always gives the same ship.
class EnemyComponentConverter {
public:
    EnemyComponentConverter(int enemyLevel, Common::Random random) : _level(enemyLevel), _random(random) {}

    ComponentSpec operator()(const IntegratedComponent& component, int firstBarrelId);

private:
    int _level;
    Common::Random _random;
};

} // namespace Constructor
