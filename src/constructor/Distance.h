#pragma once

#include "common/math/Random.h"
#include "database/Enums.h"

#include <algorithm>

// What grows with a star's distance from the middle of the galaxy.
namespace Constructor::Distance {

using GameDatabase::DifficultyClass;

// How many random ships come: one near home, four to eight far out.
inline int FleetSize(int distance, Common::Random& random) {
    const int first = random.Next(100);
    const int second = random.Next(100);
    return std::min(first * second / 2000 + 3, distance / 3) + 1;
}

constexpr int CombatTime(int distance) {
    return std::max(40, 100 - distance); // seconds
}

constexpr int AiLevel(int distance) {
    return 2 * distance;
}

constexpr int ComponentLevel(int distance) {
    return std::max(distance, 1);
}

constexpr int Credits(int distance) {
    return 2 * std::max(distance, 1) + 100;
}

// May lie beyond the last class.
constexpr DifficultyClass MaxShipClass(int distance) {
    return DifficultyClass{distance / 25};
}

constexpr DifficultyClass MinShipClass(int distance) {
    return distance > 49 ? DifficultyClass::Class1 : DifficultyClass::Default;
}

constexpr DifficultyClass CompanionClass(int distance) {
    return DifficultyClass{(distance + 10) / 20};
}

} // namespace Constructor::Distance
