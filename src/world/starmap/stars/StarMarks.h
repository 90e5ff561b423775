#pragma once

#include "common/math/Color.h"
#include "world/galaxy/stars/Star.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Services {
class Localization;
}

namespace Galaxy {

class GalaxyFilter;
class Encounters;

// A faction's colour, lightened so that small marks and letters stand out against space.
Common::Color GetLabelColor(Common::Color factionColor);

// What the map tells the player about one star. Of a star that was never visited it tells only that a quest leads
// there.
struct StarMarks {
    struct Icon {
        std::string_view Name; // of an interface icon
        Common::Color Color;
    };
    struct Label {
        std::string Text;
        Common::Color Color;
    };

    StarMarks(Star star, bool isQuestObjective, const Encounters& encounters, const GalaxyFilter& filter,
              const Services::Localization& texts);

    bool IsQuestObjective = false;
    std::vector<Icon> Icons;        // beside the star
    std::optional<Icon> GalaxyIcon; // in the star's place in the galaxy view
    bool IsTerritorysHome = false;  // The galaxy view names its territory there.
    Label Name;                     // from near
    Label Info;                     // from afar: a star base's strength, or a bookmark

private:
    void MarkStarBase(Star star, const Services::Localization& texts);
    void MarkObject(Star star, const Encounters& encounters, const GalaxyFilter& filter);
};

} // namespace Galaxy
