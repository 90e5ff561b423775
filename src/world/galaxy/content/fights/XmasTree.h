#pragma once

#include "world/galaxy/content/StarContent.h"

namespace Galaxy {

// The battle of the Christmas holiday. Each tree is fought once.
class XmasTree : public StarContent {
public:
    using StarContent::StarContent;

    bool IsDefeated() const;

    Fleet CreateFleet() const;
    void Attack() const;
};

} // namespace Galaxy
