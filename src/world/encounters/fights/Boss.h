#pragma once

#include "world/encounters/Encounter.h"

#include <cstdint>

namespace Galaxy {

// A flagship with its escort. It comes back one to three days after each defeat, five levels stronger.
class Boss : public Encounter {
public:
    using Encounter::Encounter;

    bool IsDefeated() const;
    int Level() const;
    int DefeatCount() const;
    std::int64_t DefeatTime() const;  // in ticks; 0: never
    std::int64_t RespawnTime() const; // in ticks after the defeat

    Fleet CreateFleet() const;
    void Attack() const;
};

} // namespace Galaxy
