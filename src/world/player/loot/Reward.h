#pragma once

#include "world/player/items/Product.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Player {

// The experience that one ship, or the commander, has earned in a battle.
struct ExperienceData {
    ExperienceData() = default;
    ExperienceData(SharedShip ship, std::int64_t gained);
    ExperienceData(std::int64_t before, std::int64_t gained); // the commander's

    std::int64_t Gain() const { return ExperienceAfter - ExperienceBefore; }

    SharedShip Ship;
    std::string ShipName;
    std::int64_t ExperienceBefore = 0;
    std::int64_t ExperienceAfter = 0;
};

// What the player gets for a battle.
struct Reward {
    Products Items;
    std::vector<ExperienceData> Experience; // of ships
    ExperienceData PlayerExperience;

    // Whether there is anything to show. The commander's experience alone doesn't count.
    bool Any() const { return !Items.empty() || !Experience.empty(); }
    // Grants it. Gains are added to the experience of this moment, up to the limits that the skills set.
    void Give(PlayerSkills& skills) const;
};

} // namespace Player
