#pragma once

#include "common/values/Price.h"

#include <functional>
#include <string>

namespace Services {
class Localization;
}

namespace Quests {

inline constexpr int NoStar = -1;

// Something that must hold before a quest starts, an answer is offered or a branch is taken. It looks at the game anew
// each time it is asked. The default always holds.
struct Requirement {
    std::function<bool()> IsMet = [] { return true; };
    std::function<bool(int starId)> IsMetAt;                            // none: the star makes no difference
    std::function<std::string(const Services::Localization&)> Describe; // none: there is nothing to tell
    std::function<Common::Price()> Price;                               // none: it is not one currency alone
    int BeaconPosition = NoStar;                                        // the star that the map marks for it
    bool IsAnyStarOfLevel = false;                                      // The marked star is only one that will do.

    bool CanStart(int starId) const { return IsMetAt ? IsMetAt(starId) : IsMet(); }
    Common::Price GetPrice() const { return Price ? Price() : Common::Price(); }
    std::string GetDescription(const Services::Localization& texts) const { return Describe ? Describe(texts) : ""; }
};

} // namespace Quests
