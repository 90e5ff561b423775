#pragma once

#include "engine/platform/Files.h"
#include "services/GameInfo.h"

#include <map>
#include <string>

using ModFiles = std::map<std::string, std::string>; // texts by the names of their files

// Puts a folder with these files among the mods of a `TestPlayer`, before the game starts.
inline void WriteMod(const std::string& folder, const ModFiles& files) {
    for (const auto& [name, text] : files) Engine::WriteFile(Services::DataFolder() / "Mods" / folder / name, text);
}

// The same for a mod of the current version. Its name is "Mod " and its id.
inline void InstallMod(const std::string& id, const ModFiles& files = {}) {
    WriteMod(id, {{"id", "Mod " + id + "\n" + id + "\n"},
                  {"settings.json", R"({"ItemType": 102, "DatabaseVersion": 1, "DatabaseVersionMinor": 7})"}});
    WriteMod(id, files);
}

ModFiles FilesOfTheGuide(); // The mod that "docs/modding.md" makes. Its id is "starfall".

// The game starts with this mod.
inline void ChooseMod(const std::string& id) {
    Engine::WriteFile(Services::DataFolder() / "settings.json", R"({"mod": ")" + id + "\"}");
}
