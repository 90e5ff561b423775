#pragma once

#include "world/encounters/Encounter.h"

namespace Galaxy {

// The battle of the Christmas holiday. Each tree is fought once.
class XmasTree : public Encounter {
public:
    using Encounter::Encounter;

    bool IsDefeated() const;

    Fleet CreateFleet() const;
    void Attack() const;
};

} // namespace Galaxy
