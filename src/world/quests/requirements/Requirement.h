#pragma once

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
    int BeaconPosition = NoStar;                                        // the star that the map marks for it
    bool IsAnyStarOfLevel = false;                                      // The marked star is only one that will do.

    bool CanStart(int starId) const { return IsMetAt ? IsMetAt(starId) : IsMet(); }
    std::string GetDescription(const Services::Localization& texts) const { return Describe ? Describe(texts) : ""; }
};

} // namespace Quests
