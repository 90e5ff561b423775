#pragma once

#include "world/galaxy/content/StarContent.h"

namespace Galaxy {

// A beacon that starts a quest and then lies dormant for 5 to 29 days.
class LocalEvent : public StarContent {
public:
    using StarContent::StarContent;

    bool IsActive() const;
    void Start() const;
};

} // namespace Galaxy
