#include "combat/ai/ThreatAnalyzer.h"

#include "combat/ai/Helpers.h"
#include "combat/ships/Ship.h"

#include <cmath>

namespace Combat::ThreatAnalyzer {
namespace {

constexpr float ObstacleGap = 1;

} // namespace

bool IsThreat(const Ship& ship, const Unit& unit) {
    using enum UnitClass;
    return &unit != &ship && unit.IsActive() && !unit.Is(Ship, Drone, Decoy, Loot, Camera, BackgroundObject) &&
           !IsAlly(unit, ship);
}

bool IsObstacle(const Ship& ship, const Unit& unit) {
    if (&unit == &ship || !unit.IsActive()) return false;
    if (!(ship.Is(UnitClass::Drone) ? CanBeObstacleForDrone(ship, unit) : CanBeObstacle(ship, unit))) return false;
    if (Helpers::Distance(ship, unit) >= ObstacleGap) return false;

    const float bearing = Angle(unit.Body().Position() - ship.Body().Position());
    return std::abs(DeltaAngle(ship.Body().Rotation(), bearing)) < 180;
}

bool CanBeObstacle(const Unit& ship, const Unit& unit) {
    if (unit.Is(UnitClass::Platform)) return true;
    const bool isFriend = unit.Is(UnitClass::Ship, UnitClass::Shield, UnitClass::Limb) && IsAlly(unit, ship);
    return (isFriend || unit.Is(UnitClass::SpaceObject)) && ship.Body().Weight() <= unit.Body().Weight();
}

bool CanBeObstacleForDrone(const Unit&, const Unit& unit) {
    return unit.Is(UnitClass::SpaceObject);
}

} // namespace Combat::ThreatAnalyzer
