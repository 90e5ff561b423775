#pragma once

#include "world/encounters/Encounter.h"
#include "world/game/time/DateTime.h"

namespace Galaxy {

// A battle against waves of ever stronger ships. It opens again four hours after each start, won or lost.
class Survival : public Encounter {
public:
    static constexpr std::int64_t CooldownTime = 4 * Game::TicksPerHour;

    using Encounter::Encounter;

    std::int64_t LastAttackTime() const; // in ticks; 0: never
    std::int64_t TimeLeft() const;       // in ticks; at 0 or less it is open

    Fleet CreateFleet() const;
    void Attack() const;
};

} // namespace Galaxy
