#pragma once

#include "world/galaxy/content/StarContent.h"

namespace Galaxy {

// An abandoned star base. Its defenders are fought once, for a rich reward.
class Ruins : public StarContent {
public:
    using StarContent::StarContent;

    bool IsDefeated() const;

    Fleet CreateFleet() const;
    void Attack() const;
};

} // namespace Galaxy
