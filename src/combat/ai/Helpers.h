#pragma once

#include "combat/Forward.h"

#include <vector>

namespace Combat {
class Weapon;
}

// Measures that all pilots use.
namespace Combat::Helpers {

// A weapon with its index in the controls. It is valid for as long as its ship is in the battle.
struct WeaponSlot {
    int Index;
    Combat::Weapon& Weapon;
};
std::vector<WeaponSlot> Weapons(const Ship& ship);

// Of the weapons whose effect is not `Special`. Each is 0 for a ship without one.
float ShipMaxRange(const Ship& ship);
float ShipMinRange(const Ship& ship);
float ShipAvgRange(const Ship& ship);

// The sum of the weapons' mount angles, with those that face backward folded to the front. It is positive for a ship
// whose guns point to the left.
int AverageWeaponDirection(const Ship& ship);

// The gap between the edges of two units. It is at least 0.001.
float Distance(const Unit& first, const Unit& second);

// A beam or an aura hangs on another body, so the offset is taken in the world.
Vector2 OffsetTo(const Unit& from, const Unit& to);
float CourseError(const Ship& ship, float course); // how far the ship has to turn, from 0 to 180

// Where a ship heads that is to go on turning: to the left by 1, to the right by -1.
float TurningCourse(const Ship& ship, float side);

} // namespace Combat::Helpers
