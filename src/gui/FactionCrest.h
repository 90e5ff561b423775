#pragma once

#include <string>

namespace GameDatabase {
struct Faction;
}

namespace Gui {

// The path of the picture that stands for a faction. The neutral faction and those of mods share a plain one.
std::string FactionCrest(const GameDatabase::Faction& faction);

} // namespace Gui
