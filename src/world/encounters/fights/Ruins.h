#pragma once

#include "world/encounters/Encounter.h"

namespace Galaxy {

// An abandoned star base. Its defenders are fought once, for a rich reward.
class Ruins : public Encounter {
public:
    using Encounter::Encounter;

    bool IsDefeated() const;

    Fleet CreateFleet() const;
    void Attack() const;
};

} // namespace Galaxy
