#pragma once

#include "world/encounters/Encounter.h"

namespace Galaxy {

// A beacon that starts a quest and then lies dormant for 5 to 29 days.
class LocalEvent : public Encounter {
public:
    using Encounter::Encounter;

    bool IsActive() const;
    void Start() const;
};

} // namespace Galaxy
