#pragma once

#include "database/records/Forward.h"
#include "world/encounters/Encounter.h"

#include <vector>

namespace Player {
class Product;
}

namespace Galaxy {

// Five duels in a lent ship, each against a larger hull.
class Challenge : public Encounter {
public:
    static constexpr int MaxLevel = 5;

    using Encounter::Encounter;

    int CurrentLevel() const; // the number of duels that the player has won
    bool IsCompleted() const { return CurrentLevel() >= MaxLevel; }

    // These give none when a mod has neither a suitable build nor the default one.
    const GameDatabase::ShipBuild* GetPlayerShip() const;
    const GameDatabase::ShipBuild* GetEnemyShip() const;
    std::vector<Player::Product> GetReward() const;

    void Attack() const;
};

} // namespace Galaxy
