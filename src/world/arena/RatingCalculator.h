#pragma once

#include "world/player/fleet/ShipSquad.h"

#include <algorithm>
#include <span>

namespace Constructor {
class ComponentInfo;
}

// The arena's formulas. A server may say that a rating is negative; it is then worth as much as one of 0.
namespace Game::RatingCalculator {

int CalculateFleetPower(std::span<const Player::SharedShip> ships);
int CalculateComponentPower(const Constructor::ComponentInfo& component);

// How much stronger an opponent's ships are than they were built: twice at a rating of 20,000, six times at most.
constexpr float GetPowerMultiplier(int rating) {
    return std::clamp(static_cast<float>(rating) / 20000, 0.0f, 5.0f) + 1;
}

constexpr int GetTokensForBattle(int enemyRating) {
    return std::max(enemyRating, 0) / 1000 + 1;
}

constexpr int GetRatingChangeOnVictory(int rating, int enemyRating) {
    return std::max(std::min(rating, enemyRating) / 10, 100);
}

constexpr int GetRatingChangeOnDefeat(int rating) {
    return -std::max(rating / 10, 100);
}

constexpr int GetRatingChange(int rating, int enemyRating, bool isVictory) {
    return isVictory ? GetRatingChangeOnVictory(rating, enemyRating) : GetRatingChangeOnDefeat(rating);
}

} // namespace Game::RatingCalculator
