#pragma once

#include "world/encounters/Encounter.h"

namespace Galaxy {

// The fleet that guards a star. A strong one attacks the player on arrival, a weak or beaten one lets them pass.
class Occupants : public Encounter {
public:
    using Encounter::Encounter;

    bool IsExists() const;
    bool CanBeAggressive() const; // They are hostile, or have not been met yet.

    // Outside a faction's territory, occupants that are too weak to matter turn passive when they are asked. That
    // secures the star, so quest events may be raised before this returns.
    bool IsAggressive() const;

    Fleet CreateFleet() const;
    std::shared_ptr<Game::CombatModel> CreateCombatModel() const;
    void Attack() const; // It raises an encounter, which a quest turns into a talk or a battle.
    void Suppress(bool destroy) const;

private:
    bool IsInFactionTerritory() const;
};

} // namespace Galaxy
