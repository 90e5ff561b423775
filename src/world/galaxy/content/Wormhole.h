#pragma once

#include "world/galaxy/content/StarContent.h"

namespace Galaxy {

// Carries the mother ship to another wormhole. The first passage picks the partner, and the link then works both ways.
class Wormhole : public StarContent {
public:
    using StarContent::StarContent;

    int Target() const; // -1 before the first passage
    void Enter() const;

private:
    int FindTarget() const;
};

} // namespace Galaxy
