#pragma once

#include <string>
#include <vector>

namespace ShipEditor {

// One line of a table of facts about a component or a ship.
struct StatLine {
    std::string Key;      // of the label, still to be translated
    std::string Value;    // ready to be shown; empty where the label says it all
    bool IsFault = false; // the ship cannot fly or fight with this value

    bool operator==(const StatLine&) const = default;
};

using StatLines = std::vector<StatLine>;

} // namespace ShipEditor
