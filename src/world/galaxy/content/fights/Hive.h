#pragma once

#include "world/galaxy/content/StarContent.h"

namespace Galaxy {

// An infected planet. It is cleared by exploring all its objectives.
class Hive : public StarContent {
public:
    using StarContent::StarContent;

    bool IsDefeated() const;
};

} // namespace Galaxy
