#pragma once

#include "world/encounters/Encounter.h"

namespace Galaxy {

// Carries the mother ship to another wormhole. The first passage picks the partner, and the link then works both ways.
class Wormhole : public Encounter {
public:
    using Encounter::Encounter;

    int Target() const; // -1 before the first passage
    void Enter() const;

private:
    int FindTarget() const;
};

} // namespace Galaxy
