#include "combat/ai/Helpers.h"

#include "combat/ships/Ship.h"
#include "combat/weapons/Weapon.h"
#include "combat/weapons/WeaponPlatform.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Combat::Helpers {
namespace {

std::vector<float> AttackRanges(const Ship& ship) {
    std::vector<float> ranges;
    for (const auto& slot : Weapons(ship)) {
        const auto& info = slot.Weapon.Info();
        if (info.BulletEffectType() != BulletEffectType::Special) ranges.push_back(info.Range());
    }
    return ranges;
}

} // namespace

std::vector<WeaponSlot> Weapons(const Ship& ship) {
    std::vector<WeaponSlot> weapons;
    for (int i = 0; i < ship.Systems().Count(); ++i)
        if (auto* weapon = ship.Systems().As<Weapon>(i)) weapons.push_back({i, *weapon});
    return weapons;
}

float ShipMaxRange(const Ship& ship) {
    float longest = 0;
    for (const float range : AttackRanges(ship)) longest = std::max(longest, range);
    return longest;
}

float ShipMinRange(const Ship& ship) {
    float shortest = 0;
    for (const float range : AttackRanges(ship)) shortest = shortest > 0 ? std::min(shortest, range) : range;
    return shortest;
}

float ShipAvgRange(const Ship& ship) {
    const auto ranges = AttackRanges(ship);
    return ranges.empty() ? 0 : std::accumulate(ranges.begin(), ranges.end(), 0.0f) / static_cast<float>(ranges.size());
}

int AverageWeaponDirection(const Ship& ship) {
    float sum = 0;
    for (const auto& slot : Weapons(ship)) {
        // A fixed mount keeps its angle between 0 and 360.
        const float angle = DeltaAngle(0, slot.Weapon.Platform().MountAngle());
        sum += std::abs(angle) > 90 ? std::copysign(180.0f, angle) - angle : angle;
    }
    return std::isfinite(sum) ? static_cast<int>(std::nearbyint(sum)) : 0;
}

float Distance(const Unit& first, const Unit& second) {
    const float centers = Common::Distance(first.Body().Position(), second.Body().Position());
    return std::max(0.001f, centers - first.Body().Scale() / 2 - second.Body().Scale() / 2);
}

Vector2 OffsetTo(const Unit& from, const Unit& to) {
    return to.Body().WorldPosition() - from.Body().WorldPosition();
}

float CourseError(const Ship& ship, float course) {
    return std::abs(DeltaAngle(ship.Body().Rotation(), course));
}

// The ship takes the shorter way to its course, so half a turn would leave the direction open. One that spins the other
// way leaves a course of a full turn behind within a step, and would take the shorter way there: with its spin.
float TurningCourse(const Ship& ship, float side) {
    const float turn = 175 * side;
    const bool spinsBack = ship.Body().AngularVelocity() * turn < 0;
    return ship.Body().Rotation() + (spinsBack ? turn / 2 : turn);
}

} // namespace Combat::Helpers
