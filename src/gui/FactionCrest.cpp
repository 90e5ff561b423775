#include "gui/FactionCrest.h"

#include "database/records/Factions.h"

#include <cctype>

namespace Gui {

std::string FactionCrest(const GameDatabase::Faction& faction) {
    for (std::string name : {"Brannoch", "Choir", "Glasswing", "Harrow", "Isaura", "Lantern", "Quorum", "Remnant",
                             "Sowing", "Tyne", "Undertow", "Vigil"}) {
        if (faction.Name != "$Faction_" + name) continue;
        name[0] = static_cast<char>(std::tolower(name[0]));
        return "Textures/GUI/Factions/" + name;
    }
    return "Sprites/GuiIcon/globe";
}

} // namespace Gui
