#pragma once

#include "world/encounters/Encounter.h"

namespace Galaxy {

// The seat of a region, at its home star. Whoever beats its fleet captures the region.
class StarBase : public Encounter {
public:
    using Encounter::Encounter;

    bool IsExists() const;

    Fleet CreateFleet() const;
    std::shared_ptr<Game::CombatModel> CreateCombatModel() const; // none when the region is captured
    void Attack() const; // It starts the database's capture quest, or without one the battle.
};

} // namespace Galaxy
