#pragma once

#include "world/encounters/Encounter.h"

namespace Galaxy {

// An infected planet. It is cleared by exploring all its objectives.
class Hive : public Encounter {
public:
    using Encounter::Encounter;

    bool IsDefeated() const;
};

} // namespace Galaxy
