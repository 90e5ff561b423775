#include "combat/ai/ShipControls.h"

#include "combat/ships/Ship.h"

namespace Combat {

void ShipControls::Reset() {
    _thrust.reset();
    _course.reset();
    DisableSystems();
}

void ShipControls::Apply(Ship& ship) {
    ship.Controls().SetThrottle(Thrust());
    ship.Controls().SetCourse(_course);
    ship.Controls().AssignSystems(_systems);
    Reset();
}

} // namespace Combat
